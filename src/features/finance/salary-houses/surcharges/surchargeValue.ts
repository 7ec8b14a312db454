import { hasOnCallValue } from '@/domain/rates/surcharges/periods'
import type { SurchargeValue } from '@/domain/records/rates'
import { toEndTime } from './surchargeRules'

export type ValueMode = 'percentage' | 'amount'

/** How the value of a surcharge is entered: a form holds it beside the surcharge's own fields. */
export interface ValueModes {
  mode: ValueMode
  /** None when standing by pays as being called does. */
  on_call_mode?: ValueMode | null
}

export function readValueModes(surcharge: Partial<SurchargeValue>): ValueModes {
  const { amount, on_call_amount, on_call_percentage, on_call_additional_rate_key } = surcharge
  const hasOnCallRate = on_call_percentage || on_call_additional_rate_key
  return {
    mode: amount ? 'amount' : 'percentage',
    on_call_mode: on_call_amount ? 'amount' : hasOnCallRate ? 'percentage' : null,
  }
}

/** The surcharge with the values of the chosen modes only. */
export const keepChosenValues = <Surcharge extends Partial<SurchargeValue>>(
  surcharge: Surcharge,
  { mode, on_call_mode }: ValueModes,
) => ({
  ...surcharge,
  is_cumulative: Boolean(surcharge.is_cumulative),
  percentage: mode === 'percentage' ? surcharge.percentage : undefined,
  amount: mode === 'amount' ? surcharge.amount : undefined,
  on_call_percentage: on_call_mode === 'percentage' ? surcharge.on_call_percentage : undefined,
  on_call_amount: on_call_mode === 'amount' ? surcharge.on_call_amount : undefined,
  on_call_additional_rate_key: on_call_mode ? surcharge.on_call_additional_rate_key : undefined,
})

/** Whether a surcharge changes anything: another rate, or one for standing by, needs no value beside it. */
export function hasOwnValue(surcharge: Partial<SurchargeValue>, modes: ValueModes): boolean {
  const kept = keepChosenValues(surcharge, modes)
  return Boolean(kept.percentage || kept.amount || kept.additional_rate_key) || hasOnCallValue(kept)
}

/** The surcharge that a form holds. */
export const readEditedSurcharge = <
  Surcharge extends Partial<SurchargeValue> & { until_time?: string | null },
>({
  mode,
  on_call_mode,
  ...surcharge
}: Surcharge & ValueModes) => ({
  ...keepChosenValues(surcharge, { mode, on_call_mode }),
  until_time: toEndTime(surcharge.until_time),
})
