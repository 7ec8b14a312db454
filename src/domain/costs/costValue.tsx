/*
 * Formats a cost component's value for display, in the way that its expense type asks for.
 */
import type { ReactNode } from 'react'
import { formatNumber } from '@/core/numbers/format'
import type { CostComponent } from '@/domain/records/rates'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'

/** The declared value of a cost component: money, units or minutes. */
export function formatCostValue(
  { expense_settings }: Pick<CostComponent, 'expense_settings'>,
  value: number | null | undefined,
): ReactNode {
  // Only an absent value shows as empty; 0 goes on and is formatted as a number.
  if (value === null || value === undefined) return <EmptyValue />
  switch (expense_settings.expense_type) {
    case 'Amount':
      return formatCurrency(value)
    case 'Units':
      // Shows three decimals at most; without a label, trimming removes the space left at the end.
      return `${formatNumber(value, '0,0.[000]')} ${expense_settings.unit_label ?? ''}`.trimEnd()
    case 'Minutes':
      return `${formatNumber(value, '0')} min.`
    default:
      return '?'
  }
}
