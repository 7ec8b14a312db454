import type { Money } from '@/domain/records/values'
import { formatCurrency } from '@/ui/money'

/** The lowest and the highest of some amounts, each written out: "€ 10,00 - € 12,50". */
export function formatCurrencyRange(amounts: readonly Money[]): string {
  const lowest = Math.min(...amounts)
  const highest = Math.max(...amounts)
  return lowest === highest
    ? formatCurrency(lowest)
    : `${formatCurrency(lowest)} - ${formatCurrency(highest)}`
}
