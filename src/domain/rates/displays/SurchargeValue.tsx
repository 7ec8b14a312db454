/*
 * Writes what one surcharge adds, choosing a single form for it. A small reader does this for any
 * set of amounts, so that it serves the surcharge itself as well as its two on-call variants.
 */
import type { ReactNode } from 'react'
import { Percentage } from '@/domain/display/values/Percentage'
import type { AppliedSurcharge, SurchargeAmounts } from '@/domain/rates/types'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { useAdditionalRateLabel } from '../worker/useAdditionalRateLabel'

interface SurchargeValueProps {
  surcharge: AppliedSurcharge
  /** Of an on-call surcharge: for standing by and for being called. */
  showBothOnCallRates?: boolean
}

/** What a surcharge adds: another rate, an amount or a percentage. */
export function SurchargeValue({ surcharge, showBothOnCallRates }: SurchargeValueProps): ReactNode {
  const labelOf = useAdditionalRateLabel()
  // The order decides: a surcharge with both a rate key and an amount shows the label of that
  // rate. An amount of 0 falls through to the percentage.
  const read = ({ additionalRateKey, amount, percentage }: SurchargeAmounts) => {
    if (additionalRateKey) return labelOf(additionalRateKey)
    if (amount) return formatCurrency(amount, { showSign: true })
    // Percentages are of the whole rate, so 100 is taken off: 150 reads as +50% and 50 as -50%.
    return percentage ? <Percentage value={percentage - 100} format="0.[00]" showSign /> : <EmptyValue />
  }
  const { onCall } = surcharge
  if (!onCall || !showBothOnCallRates) return read(surcharge)
  return (
    <>
      {read(onCall.notCalled)} / {read(onCall.called)}
    </>
  )
}
