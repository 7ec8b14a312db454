/*
 * Writes each rate on a line of its own, label before amount, or an empty mark when there are no
 * rates.
 */
import { labelled } from '@/core/text/labelled'
import { useAdditionalRateLabel } from '@/domain/rates/worker/useAdditionalRateLabel'
import type { AdditionalRates } from '@/domain/records/rates'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'

export function AdditionalRatesDisplay({ value }: { value: AdditionalRates }) {
  // Called before the early return, since hooks must run in the same order on every render.
  const labelOf = useAdditionalRateLabel()
  const rates = Object.entries(value)
  if (!rates.length) return <EmptyValue />
  return rates.map(([key, amount]) => <div key={key}>{labelled(labelOf(key), formatCurrency(amount))}</div>)
}
