import styled from '@emotion/styled'
import { memo } from 'react'
import { borderLine, fontSize, readableColor, space } from '@/ui/theme/styles'
import { planningTransition } from '../../board/planningTransition'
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
  const { isOpen, toggle } = useRosterMenuState(row)
  return (
    <Line style={{ top, height: row.rowHeight }}>
      <WorkerNameButton worker={row} isMenuOpen={isOpen} onClick={toggle} />
      <End>
        <RosterSortValue sortKey={sortWorkersBy} row={row} />
        <RosterWorkerMenuButton row={row} tabIndex={isStop ? 0 : -1} />
      </End>
    </Line>
  )
})

const Line = styled.div`
  position: absolute;
  left: 0;
  right: 0;
  display: flex;
  align-items: center;
  gap: ${space(1)};
  padding: ${space(0, 0, 0, 1)};
  border-top: ${borderLine};
  ${planningTransition('top', 'height')}
`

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
