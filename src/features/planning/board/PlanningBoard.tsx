/*
 * Lays out the planning screen: side panels in a resizable layout, and beside them a toolbar, the
 * panes of the board, a notice and a saving indicator. The sizes, the scroll position and the
 * dates come from the planning context, so the board has to be rendered inside its provider.
 * `BoardPanes` calls three render functions with `cells`, and each passes that on as the
 * `scroller` of the header, the worker list or the grid.
 */
import { ResizablePanelsLayout } from '@/ui/layout/ResizablePanelsLayout'
import { PlanningGrid } from '../grid/PlanningGrid'
import { PlanningShiftHeader } from '../header/PlanningShiftHeader'
import { SavingSelectionIndicator } from '../header/SavingSelectionIndicator'
import { PlanningSidePanels } from '../panels/PlanningSidePanels'
import { ImpossibleSelectionWarning } from '../selection/ImpossibleSelectionWarning'
import { InvisibleSelectedWorkersWarning } from '../selection/InvisibleSelectedWorkersWarning'
import { PlanningSortSwitcher } from '../workers/PlanningSortSwitcher'
import { PlanningWorkerList } from '../workers/PlanningWorkerList'
import { BoardCutoffNotice } from './BoardCutoffNotice'
import { BoardPanes } from './BoardPanes'
import { usePlanning } from './planningContext'
import { PlanningToolbar } from './toolbar/PlanningToolbar'

/** Shifts against workers, with all that a planner needs to bring them together. */
export function PlanningBoard() {
  // `viewDateRange` can be absent, and then the notice takes `viewDate` as its first date. While
  // `shiftsAreNotCreatedYet` holds, there is no notice at all.
  const { sections, atoms, viewDate, viewDateRange, shiftsAreNotCreatedYet } = usePlanning()
  return (
    <ResizablePanelsLayout panels={<PlanningSidePanels />}>
      <PlanningToolbar />
      <BoardPanes
        width={sections.workers.width}
        height={sections.shifts.height}
        scrollPositionAtom={atoms.scrollPositionAtom}
        corner={
          <>
            <ImpossibleSelectionWarning />
            <InvisibleSelectedWorkersWarning />
            <PlanningSortSwitcher />
          </>
        }
        renderHeader={(cells) => <PlanningShiftHeader scroller={cells} />}
        renderWorkers={(cells) => <PlanningWorkerList scroller={cells} />}
        renderCells={(cells) => <PlanningGrid scroller={cells} />}
      />
      {/* an import of older shifts leads here, to a day that the board doesn't have */}
      {!shiftsAreNotCreatedYet && <BoardCutoffNotice firstDate={viewDateRange?.[0] ?? viewDate} />}
      <SavingSelectionIndicator />
    </ResizablePanelsLayout>
  )
}
