/*
 * Draws the line of one worker: the name, the value that the roster is sorted by and a menu
 * button. The column passes in its offset and whether Tab stops here, while the height comes with
 * the row itself. Whether the menu is open lives in an atom of the roster, so opening it for one
 * row closes it for another.
 */
import styled from '@emotion/styled'
import { memo } from 'react'
import { fontSize, readableColor, space } from '@/ui/theme/styles'
import { WorkerLine } from '../../workers/WorkerLine'
import { WorkerNameButton } from '../../workers/WorkerNameButton'
import { useRoster } from '../rosterContext'
import { RosterSortValue } from '../rows/RosterSortValue'
import type { RosterRow } from '../rows/rosterRow'
import { RosterWorkerMenuButton } from './RosterWorkerMenuButton'
import { useRosterMenuState } from './useRosterMenuState'

interface RosterWorkerRowProps {
  row: RosterRow
  /** In pixels. */
  top: number
  /** The Tab key reaches this one. */
  isStop: boolean
}

/** Who a row of cells is about. */
export const RosterWorkerRow = memo(function RosterWorkerRow({ row, top, isStop }: RosterWorkerRowProps) {
  const { sortWorkersBy } = useRoster()
  // Open rows are compared by id, so the menu stays open when the row object is replaced by a
  // newer one.
  const { isOpen, toggle } = useRosterMenuState(row)
  return (
    <WorkerLine style={{ top, height: row.rowHeight }}>
      <WorkerNameButton worker={row} isMenuOpen={isOpen} onClick={toggle} />
      <End>
        <RosterSortValue sortKey={sortWorkersBy} row={row} />
        <RosterWorkerMenuButton row={row} tabIndex={isStop ? 0 : -1} />
      </End>
    </WorkerLine>
  )
})

const End = styled.div`
  flex: none;
  display: flex;
  align-items: center;
  gap: ${space(1)};
  margin-left: auto;
  color: ${readableColor('muted')};
  font-size: ${fontSize(0)};
  white-space: nowrap;
`
