import styled from '@emotion/styled'
import { type MouseEvent, memo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { labelled } from '@/core/text/labelled'
import { getWorkerName } from '@/core/titles/personName'
import { PlanningWorkerCategory } from '@/domain/planning/planningWorker'
import type { RecordId } from '@/domain/records/values'
import { PlainIconButton } from '@/ui/buttons/PlainIconButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { IconBox } from '@/ui/primitives/IconBox'
import { indexColor } from '@/ui/theme/palettes'
import { fontSize, ownProps, radius, readableColor, space } from '@/ui/theme/styles'
import { usePlanning } from '../board/planningContext'
import type { PlannedWorker } from '../candidates/planningCandidates'
import { SortValue } from '../candidates/SortValue'
import { useSelectedShiftIdsOfWorker } from '../selection/useSelectedShiftIdsOfWorker'
import { PlanningWorkerMenuButton } from './PlanningWorkerMenuButton'
import { useWorkerMenuState } from './useWorkerMenuState'
import { WorkerLine } from './WorkerLine'
import { WorkerNameButton } from './WorkerNameButton'

interface PlanningWorkerRowProps {
  worker: PlannedWorker
  /** In pixels. */
  top: number
  /** The Tab key reaches this one. */
  isStop: boolean
}

/** Who a row of cells is about. */
export const PlanningWorkerRow = memo(function PlanningWorkerRow({
  worker,
  top,
  isStop,
}: PlanningWorkerRowProps) {
  const { sections, viewIsCompact, sortWorkersBy, planningPool, shiftsAreNotCreatedYet } = usePlanning()
  const { isOpen, toggle } = useWorkerMenuState(worker)
  const tabIndex = isStop ? 0 : -1

  function handleMenu(event: MouseEvent) {
    if (shiftsAreNotCreatedYet) return
    event.preventDefault()
    event.stopPropagation()
    toggle()
  }

  return (
    <WorkerLine style={{ top, height: sections.workers.rowHeight }} onContextMenu={handleMenu}>
      <WorkerNameButton
        worker={worker}
        isMenuOpen={isOpen}
        disabled={shiftsAreNotCreatedYet}
        onClick={handleMenu}
      />
      {worker.is_manually_added_to_planning && (
        <Small>
          <IconBox icon="user-plus" color="attention" />
        </Small>
      )}
      <End hasMenu={!shiftsAreNotCreatedYet}>
        {!viewIsCompact && (
          <SortText>
            <SortValue sortKey={sortWorkersBy} worker={worker} />
          </SortText>
        )}
        <WorkerSelectionCount workerId={worker.id} />
        {!planningPool && <WorkerMarks worker={worker} tabIndex={tabIndex} />}
        {!shiftsAreNotCreatedYet && <PlanningWorkerMenuButton worker={worker} tabIndex={tabIndex} />}
      </End>
    </WorkerLine>
  )
})

function WorkerSelectionCount({ workerId }: { workerId: RecordId }) {
  const count = useSelectedShiftIdsOfWorker(workerId).length
  if (!count) return null
  return (
    <Count>
      <IconGlyph icon="check-square" /> {count}
    </Count>
  )
}

function WorkerMarks({ worker, tabIndex }: { worker: PlannedWorker; tabIndex: number }) {
  const t = useBundleTranslator('modules.planning.workers')
  const categoryTitle = useEnumLabel(PlanningWorkerCategory)
  const { removeWorker } = usePlanning()
  const category = worker.categories.find((key) => PlanningWorkerCategory.enum[key].colorIndex !== null)
  return (
    <>
      {worker.worker_pools.length > 0 && (
        <IconGlyph icon={modelIcons.worker.icon} color="success" title={t('in-worker-pool')} />
      )}
      {worker.blacklist_pools.length > 0 && <IconGlyph {...modelIcons.blacklist} title={t('on-blacklist')} />}
      {category && (
        <Dot
          title={categoryTitle(category)}
          style={{ background: indexColor(PlanningWorkerCategory.enum[category].colorIndex ?? 0) }}
        />
      )}
      {worker.is_manually_added_to_planning && (
        <PlainIconButton
          icon="trash"
          color="danger"
          disableHoverEffect
          tabIndex={tabIndex}
          title={labelled(t('remove'), getWorkerName(worker))}
          onClick={() => removeWorker(worker)}
        />
      )}
    </>
  )
}

const End = styled('div', ownProps())<{ hasMenu: boolean }>`
  flex: none;
  display: flex;
  align-items: center;
  gap: ${space(1)};
  margin-left: auto;
  padding-right: ${({ hasMenu, theme }) => (hasMenu ? 0 : space(2)({ theme }))};
  font-size: ${fontSize(0)};
`

const Small = styled.span`
  flex: none;
  font-size: ${fontSize(0)};
`

const SortText = styled.span`
  color: ${readableColor('muted')};
  white-space: nowrap;

  /* the name needs the place */
  @container (max-width: 16rem) {
    display: none;
  }
`

const Count = styled.span`
  color: ${readableColor('success')};
  white-space: nowrap;
`

const Dot = styled.span`
  flex: none;
  width: 6px;
  height: 6px;
  border-radius: ${radius('full')};
`
