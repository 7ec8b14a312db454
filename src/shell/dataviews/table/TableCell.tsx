/*
 * Draws one cell of a row: it reads the column's value from the record and hands it to the
 * column's own render, along with the row, its index and the drag props, or to CellValue where the
 * column has none.
 */
import { memo, type ReactNode } from 'react'
import type { DraggableProvided } from '../columns'
import { CellValue } from './CellValue'
import { readCell } from './cellValue'
import type { PlacedColumn } from './tableContext'

interface TableCellProps {
  column: PlacedColumn
  row: object
  rowIndex: number
  draggableProvided?: DraggableProvided
  id?: string
  /** Before the value. */
  children?: ReactNode
}

/**
 * Props are compared by identity, so a record changed in place isn't drawn again.
 */
export const TableCell = memo(function TableCell({ column, id, children, ...cell }: TableCellProps) {
  const { render: Render, inputCell, isNumber } = column
  const value = readCell(column, cell.row)
  return (
    // biome-ignore lint/a11y/useSemanticElements: table elements can't stand apart, as virtual rows do
    <div role="cell" id={id} data-input={inputCell ? '' : undefined} data-number={isNumber ? '' : undefined}>
      {children}
      {Render ? <Render {...cell} column={column} value={value} /> : <CellValue value={value} />}
    </div>
  )
})
