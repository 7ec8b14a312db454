/*
 * Prices the surcharge periods of a shift, joins them when they all pay the same, and then takes
 * out the break. The pricing itself comes in as a callback, which may split one period into
 * several.
 */
import { isEqual } from 'es-toolkit/predicate'
import { parseDate } from '@/core/dates/parse'
import type { EffectiveRate, SurchargePeriod } from '@/domain/rates/types'
import type { Shift } from '@/domain/records/shifts'
import { BreaktimeAlgorithm } from './breaktime'
import { haveEqualSurcharges } from './periods'

export type ShiftTimes = Pick<Shift, 'starts_at' | 'ends_at' | 'hours_breaktime'>

/** Also line by line: the same rate can hold other VAT. */
const payTheSame = (a: EffectiveRate, b: EffectiveRate): boolean =>
  haveEqualSurcharges(a, b) && isEqual(a.rate, b.rate) && isEqual(a.components, b.components)

function mergeWhenAllPayTheSame(periods: EffectiveRate[], shift: ShiftTimes): EffectiveRate[] {
  const [first, ...others] = periods
  // It is all or nothing: one period that differs leaves the whole list as it is, even where
  // neighbours pay the same.
  if (!first || !others.length || !others.every((other) => payTheSame(first, other))) return periods
  return [{ ...first, from: parseDate(shift.starts_at), until: parseDate(shift.ends_at) }]
}

/** Prices the periods of a shift and takes the break out of them. */
export function buildEffectiveRates({
  shift,
  surchargePeriods,
  breaktimeAlgorithm,
  pricePeriod,
}: {
  shift: ShiftTimes
  surchargePeriods: readonly SurchargePeriod[]
  /** Absent means the lowest rates. */
  breaktimeAlgorithm?: BreaktimeAlgorithm | null
  pricePeriod: (period: SurchargePeriod) => EffectiveRate[]
}): EffectiveRate[] {
  // Joining comes before the break, because it keeps only the first period's fields and would drop
  // break hours noted on the others.
  const periods = mergeWhenAllPayTheSame(surchargePeriods.flatMap(pricePeriod), shift)
  if (!shift.hours_breaktime) return periods
  return BreaktimeAlgorithm.enum[breaktimeAlgorithm ?? 'LowestRate'].apply(shift.hours_breaktime, periods)
}
