/*
 * Binds the display settings of the board to toggles and selects. Two of them live in jotai atoms
 * that the planning context carries, the others are values with setters on the context itself.
 * Either way a change goes straight to the shared state, without a step to save it. The choice of
 * a period is left out while the shifts are not created yet.
 */
import { useAtom } from 'jotai'
import { useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { usePlanning } from '../board/planningContext'
import { PlanningViewPeriod } from '../board/viewPeriod'
import { PlanningSortWorkersBy } from '../candidates/sortWorkersBy'
import { PlanningCellMetaData } from '../grid/cellMeta'
import { PanelField } from './PanelField'
import { PlanningPanel } from './PlanningPanel'

/** How the board shows its shifts and workers. */
export function PlanningViewPanel() {
  const { t } = useI18n('modules.planning.panels.view')
  const planning = usePlanning()
  // Which atom is read depends on the planning context around the panel, so the panel and the
  // board must stand under the same one to share this setting.
  const [showPartial, setShowPartial] = useAtom(planning.atoms.showPartialAvailabilityAtom)
  const [cellMeta, setCellMeta] = useAtom(planning.atoms.cellMetaAtom)
  // The choice for null in the period select, beside the values of the enumeration. Memoised, so
  // the select gets the same object until t changes.
  const allShifts = useMemo(() => ({ label: t('all-open-shifts') }), [t])
  // The matching choice for cells without extra data, kept the same between renders in the same
  // way.
  const noMeta = useMemo(() => ({ label: t('cell-meta.none'), icon: 'ban' as const }), [t])
  return (
    <PlanningPanel title={t('title')} icon="eye">
      {!planning.shiftsAreNotCreatedYet && (
        <PanelField label={t('period.label')}>
          <EnumSelect
            enumeration={PlanningViewPeriod}
            icon="calendar"
            aria-label={t('period.label')}
            value={planning.viewPeriod}
            onChange={planning.setViewPeriod}
            nullOption={allShifts}
          />
        </PanelField>
      )}
      <Toggle label={t('show-partial-availability')} isChecked={showPartial} onChange={setShowPartial} />
      <Toggle label={t('compact')} isChecked={planning.viewIsCompact} onChange={planning.setViewIsCompact} />
      <PanelField label={t('sort-workers.label')}>
        <EnumSelect
          enumeration={PlanningSortWorkersBy}
          aria-label={t('sort-workers.label')}
          value={planning.sortWorkersBy}
          onChange={planning.setSortWorkersBy}
        />
      </PanelField>
      <PanelField label={t('cell-meta.label')}>
        <EnumSelect
          enumeration={PlanningCellMetaData}
          aria-label={t('cell-meta.label')}
          value={cellMeta}
          onChange={setCellMeta}
          nullOption={noMeta}
        />
      </PanelField>
    </PlanningPanel>
  )
}
