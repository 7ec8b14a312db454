/*
 * Draws the names beside the grid, and only for the rows in view. The scrolled pane gives the
 * range of shown rows, the planning context gives the workers, and each row is placed by its index
 * times the row height, as the highlight under the cursor is. Without workers, a loading notice, a
 * failed search or the reason for the emptiness takes their place.
 */
import styled from '@emotion/styled'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { modelIcons } from '@/ui/icons/modelIcons'
import { usePanelsLayout } from '@/ui/layout/panelsLayout'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { colorAlpha } from '@/ui/theme/styles'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import { usePlanning } from '../board/planningContext'
import { rowKeys, useLineStops } from '../board/useLineStops'
import { useShownRange } from '../board/useShownRange'
import { FailedSearch } from '../candidates/FailedSearch'
import { usePlanningCursor } from '../cell/usePlanningCursor'
import { PlanningWorkerRow } from './PlanningWorkerRow'

/**
 * Null until the pane is there.
 */
interface PlanningWorkerListProps {
  /** The pane with the cells, which the list follows. */
  scroller: HTMLElement | null
}

/** The workers before their rows. */
export function PlanningWorkerList({ scroller }: PlanningWorkerListProps) {
  const { t, word } = useI18n('modules.planning.workers')
  const { workers, sections, isFindingWorkers, hasSearchFailed, refresh } = usePlanning()
  const { rowHeight } = sections.workers
  // Holds row numbers, not workers: they serve as index into the workers and as factor for the
  // offset from the top.
  const shown = useShownRange({ scroller, count: workers.length, size: rowHeight })
  const { stop, handlers } = useLineStops(shown, rowKeys)
  // The notice replaces the list only while there is nobody to show. A search that runs with
  // workers already present leaves them in place, under a progress bar.
  if (!workers.length && isFindingWorkers) {
    return <NoContent isLoading message={t('finding-workers')} padding={2} />
  }
  // Comes after the check for a running search, so a retry shows as loading and not as the earlier
  // failure.
  if (!workers.length && hasSearchFailed) return <FailedSearch refresh={refresh} />
  return (
    <>
      {isFindingWorkers && <ProgressBar positionAbsolute />}
      {!workers.length && <NoWorkers />}
      <Sheet
        role="toolbar"
        aria-orientation="vertical"
        aria-label={word('workers')}
        style={{ height: workers.length * rowHeight }}
        {...handlers}
      >
        {shown.map((row) => {
          // A row number past the end of the workers gives undefined, and then nothing is drawn
          // for it.
          const worker = workers[row]
          return (
            worker && (
              <PlanningWorkerRow
                key={worker.id}
                worker={worker}
                top={row * rowHeight}
                isStop={row === stop}
              />
            )
          )
        })}
        <WorkerRowHighlight />
      </Sheet>
    </>
  )
}

/** An agency that has only just begun has nobody to choose from yet. */
function NoWorkers() {
  const { t } = useI18n('modules.planning.workers.no-workers-yet')
  const staff = useBundleTranslator('staff')
  const toolbar = useBundleTranslator('modules.planning.toolbar.actions')
  // on a narrow screen, and folded in, the choice is out of sight
  const panels = usePanelsLayout()
  const { planningPool, shifts, allWorkers } = usePlanning()
  const agencyHasWorkers = useSyncResource('workers').length > 0
  if (agencyHasWorkers) {
    // nobody can be chosen for no shifts, of which the header tells
    if (!planningPool && !shifts.length) return null
    // A pool comes first, whatever else holds. Without one, allWorkers tells the two cases apart:
    // if it has 12 workers and the list has none, the problem is 'non-pool', and only then can the
    // button to unfold the panel appear.
    const problem = planningPool ? 'pool' : allWorkers.length ? 'non-pool' : 'no-role'
    return (
      <NoContent icon="users-viewfinder" message={t(problem)} padding={2}>
        {problem === 'non-pool' && panels?.isCollapsed && (
          <LinkButton label={toolbar('expand-sidebar')} onClick={() => panels.setIsCollapsed(false)} />
        )}
      </NoContent>
    )
  }
  return (
    <NoContent icon={modelIcons.worker.icon} message={t('agency')} padding={2}>
      <LinkButton label={staff('workers.add')} linkTo={staffRoutes.workers.create} openLinkInNewTab />
    </NoContent>
  )
}

/** Leads the eye from the cursor to its worker. */
function WorkerRowHighlight() {
  // Reads the cursor in a component of its own, so that a moving cursor draws the highlight anew
  // and not the whole list.
  const { rowHeight } = usePlanning().sections.workers
  const cursor = usePlanningCursor()
  return (
    cursor && (
      <Highlight style={{ height: rowHeight, transform: `translateY(${cursor.row * rowHeight}px)` }} />
    )
  )
}

/**
 * The highlight is placed against this box, so row 3 at a height of 40 pixels puts it 120 pixels
 * from the top.
 */
const Sheet = styled.div`
  position: relative;
`

/**
 * Lies over the rows, as it comes after them, so it must let the pointer through to their buttons.
 */
const Highlight = styled.div`
  position: absolute;
  inset: 0 0 auto;
  background: linear-gradient(to right, ${colorAlpha('primary', 0.1)}, transparent);
  pointer-events: none;
  transition: transform 70ms ease-out;
`
