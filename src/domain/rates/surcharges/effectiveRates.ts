import { parseDate } from '@/core/dates/parse'
import type { EffectiveRate, SurchargePeriod } from '@/domain/rates/types'
import type { Shift } from '@/domain/records/shifts'
import { BreaktimeAlgorithm } from './breaktime'

export type ShiftTimes = Pick<Shift, 'starts_at' | 'ends_at' | 'hours_breaktime'>

const payText = ({ rate, surcharges = [] }: EffectiveRate): string =>
  `${rate.withoutVat}/${surcharges.map(({ key }) => key).join('+')}`

function mergeWhenAllPayTheSame(periods: EffectiveRate[], shift: ShiftTimes): EffectiveRate[] {
  const [first, ...others] = periods
  if (!first || !others.length || others.some((other) => payText(other) !== payText(first))) return periods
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
  const periods = mergeWhenAllPayTheSame(surchargePeriods.flatMap(pricePeriod), shift)
  if (!shift.hours_breaktime) return periods
  return BreaktimeAlgorithm.enum[breaktimeAlgorithm ?? 'LowestRate'].apply(shift.hours_breaktime, periods)
}
