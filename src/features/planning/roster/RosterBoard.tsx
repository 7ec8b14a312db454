/*
 * Lays out the roster screen from pieces that read their data with `useRoster`, so it must be
 * rendered inside `RosterProvider`. The board takes the size of the fixed panes from `sections`
 * and hands the scroll position on as an atom. `BoardPanes` passes the cells' pane to both the
 * workers column and the grid, so that both work from the same scroller.
 */
import styled from '@emotion/styled'
import { ResizablePanelsLayout } from '@/ui/layout/ResizablePanelsLayout'
import { BoardCutoffNotice } from '../board/BoardCutoffNotice'
import { BoardPanes } from '../board/BoardPanes'
import { RosterDatesHeader } from './grid/RosterDatesHeader'
import { RosterGrid } from './grid/RosterGrid'
import { RosterToolbar } from './RosterToolbar'
import { RosterViewPanel } from './RosterViewPanel'
import { useRoster } from './rosterContext'
import { RosterSortSwitcher } from './workers/RosterSortSwitcher'
import { RosterWorkersColumn } from './workers/RosterWorkersColumn'

/** Workers against dates: who works when, who is free, and which shifts are open. */
export function RosterBoard() {
  const { sections, atoms, viewDateRange } = useRoster()
  return (
    <Column>
      <RosterToolbar />
      <ResizablePanelsLayout panels={<RosterViewPanel />}>
        <BoardPanes
          width={sections.workers.width}
          height={sections.dates.height}
          scrollPositionAtom={atoms.scrollPositionAtom}
          corner={<RosterSortSwitcher />}
          renderHeader={() => <RosterDatesHeader />}
          renderWorkers={(cells) => <RosterWorkersColumn scroller={cells} />}
          renderCells={(cells) => <RosterGrid scroller={cells} />}
        />
        <BoardCutoffNotice firstDate={viewDateRange[0]} />
      </ResizablePanelsLayout>
    </Column>
  )
}

/**
 * `min-height: 0` lets this column become smaller than its content; without it the panes would
 * grow past the window instead of scrolling.
 */
const Column = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-height: 0;
  overflow: hidden;
  user-select: none;
`
