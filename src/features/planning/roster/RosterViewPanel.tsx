/*
 * Offers the display settings of the roster and holds no state itself: each control shows a value
 * from the context and calls the setter beside it. A change therefore goes through the provider,
 * which remembers it and recalculates what depends on it. Hiding concepts, for example, can remove
 * rows and reopen shifts.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { PanelField } from '../panels/PanelField'
import { PlanningPanel } from '../panels/PlanningPanel'
import { useRoster } from './rosterContext'
import { RosterViewPeriod } from './rosterViewPeriod'
import { RosterSortWorkersBy } from './rows/sortWorkersBy'

/** How the roster shows its workers and shifts. */
export function RosterViewPanel() {
  const t = useBundleTranslator('modules.roster.panels.view')
  // The values already have their defaults here, such as Week and Name, so the controls are never
  // without a choice. Compact narrows the columns and also shortens the times on availability
  // chips.
  const roster = useRoster()
  return (
    <PlanningPanel title={t('title')} icon="eye">
      <PanelField label={t('period.label')}>
        <EnumSelect
          enumeration={RosterViewPeriod}
          icon="calendar"
          aria-label={t('period.label')}
          value={roster.viewPeriod}
          onChange={roster.setViewPeriod}
        />
      </PanelField>
      <Toggle
        label={t('show-concept-bookings')}
        labelIcon={modelIcons.conceptBooking.icon}
        isChecked={roster.showConceptBookings}
        onChange={roster.setShowConceptBookings}
      />
      <Toggle
        label={t('compact')}
        labelIcon="distribute-spacing-horizontal"
        isChecked={roster.viewIsCompact}
        onChange={roster.setViewIsCompact}
      />
      <PanelField label={t('sort-workers.label')}>
        <EnumSelect
          enumeration={RosterSortWorkersBy}
          aria-label={t('sort-workers.label')}
          value={roster.sortWorkersBy}
          onChange={roster.setSortWorkersBy}
        />
      </PanelField>
    </PlanningPanel>
  )
}
