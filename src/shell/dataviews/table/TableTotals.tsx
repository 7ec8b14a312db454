/*
 * Draws the totals of a table in the same grid as its rows, one figure per column. The rows pass
 * through useCountedRows once, and each column then either computes its own total from them or has
 * its values added up.
 */
import styled from '@emotion/styled'
import { useMemo } from 'react'
import { fontSize, fontWeight } from '@/ui/theme/styles'
import type { TableColumn } from '../columns'
import { sumColumn } from './cellValue'
import { rowGrid } from './rowStyles'
import { useTableContext } from './tableContext'
import { useCountedRows } from './useCountedRows'
import { useRowKey } from './useRowKey'

interface TableTotalsCellProps {
  rows: readonly object[]
  column: TableColumn
}

/** What the column's rows come to, if it has a total. */
function TableTotalsCell({ rows, column }: TableTotalsCellProps) {
  const { totals, accessor, render: Render } = column
  // Stands before the early returns because hooks must run in the same order on every render.
  const sum = useMemo(() => (totals === true ? sumColumn({ accessor }, rows) : 0), [totals, accessor, rows])
  if (typeof totals === 'function') return totals(rows)
  // A renderer needs a row, so it gets the last one, with -1 as its index and the sum as its
  // value.
  const lastRow = rows.at(-1)
  if (!totals || !lastRow) return null
  return Render ? <Render row={lastRow} rowIndex={-1} column={column} value={sum} /> : sum
}

export function TableTotalsRow({ rows }: Pick<TableTotalsCellProps, 'rows'>) {
  const { columns } = useTableContext()
  const counted = useCountedRows(rows, useRowKey())
  return (
    <TotalsBox role="row">
      {columns.map((column) => (
        <Figure key={column.key} role="cell" data-number={column.isNumber ? '' : undefined}>
          <TableTotalsCell rows={counted} column={column} />
        </Figure>
      ))}
    </TotalsBox>
  )
}

const TotalsBox = styled.div`
  ${rowGrid}
  min-height: 40px;
  font-size: ${fontSize(2)};
  font-weight: ${fontWeight('bold')};
`

const Figure = styled.div`
  font-variant-numeric: tabular-nums;
`
