/*
 * Writes the cost cells of one table row: a main cell per column and, in the 'Separate' display,
 * one more for each of its mediation lines. `getCell` supplies the figures for a set of lines, and
 * `CostValue` writes them as a quantity with the amount, or as the amount alone. The number and
 * order of cells must stay equal to those of `CostHeaders`, or the figures end up under the wrong
 * head.
 */
import { Fragment } from 'react'
import { formatHours } from '@/core/dates/format'
import { formatNumber } from '@/core/numbers/format'
import { isExpenseComponent } from '@/domain/enums/costs'
import { isSalaryComponentType } from '@/domain/rates/client/components'
import type { CostComponent } from '@/domain/records/rates'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { SmallText } from '@/ui/primitives/text/SmallText'
import type { CostCell, CostLines, DeclarationCostColumn, MediationDisplay } from './costColumns'

interface CostCellsProps {
  columns: readonly DeclarationCostColumn[]
  display: MediationDisplay
  /** What the row has in a column; without it the cells stay empty. */
  getCell?: (lines: CostLines) => CostCell | undefined
}

/**
 * Without `getCell` the `td` elements are still rendered, so that the row keeps its full width.
 */
export const CostCells = ({ columns, display, getCell }: CostCellsProps) =>
  columns.map((column) => (
    <Fragment key={column.key}>
      <td className="border-left centered">
        {getCell && <CostValue cell={getCell(column)} component={column.costComponent} />}
      </td>
      {display === 'Separate' &&
        column.mediation.map((lines) => (
          <td key={lines.key} className="centered muted">
            {getCell && <CostValue cell={getCell(lines)} component={column.costComponent} />}
          </td>
        ))}
    </Fragment>
  ))

function CostValue({ cell, component }: { cell: CostCell | undefined; component: CostComponent }) {
  // A row that has nothing in this column is marked as empty, which differs from an amount of
  // zero.
  if (!cell) return <EmptyValue />
  const quantity = writeQuantity(cell.quantity, component)
  if (!quantity) return formatCurrency(cell.amount)
  return (
    <>
      {quantity}
      <SmallText muted>{formatCurrency(cell.amount)}</SmallText>
    </>
  )
}

/** Nothing for what is declared as an amount. */
function writeQuantity(quantity: number, component: CostComponent): string | undefined {
  if (isSalaryComponentType(component)) return formatHours(quantity)
  const { expense_type, unit_label } = component.expense_settings
  if (!isExpenseComponent(component)) return undefined
  // The quantity is in minutes while `formatHours` takes hours, so 90 is passed on as 1.5.
  if (expense_type === 'Minutes') return formatHours(quantity / 60)
  // A quantity of 3 with the label `km` gives `3 km`. Without a label the space at the end is
  // trimmed off.
  return expense_type === 'Units'
    ? `${formatNumber(quantity, '0,[##]')} ${unit_label ?? ''}`.trimEnd()
    : undefined
}
