/*
 * Decides which periods of a shift an unpaid break comes out of, and notes the hours taken on
 * copies of those periods. One algorithm fills the cheapest periods first; the other two place a
 * single window in the shift and give each period its overlap with it. The input periods are
 * neither changed nor reordered.
 */
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import type { EffectiveRate } from '@/domain/rates/types'
import { breaktimeAlgorithmKeys } from '@/domain/records/enumKeys'

/** Takes the hours of break out of some of the periods. */
type ApplyBreaktime = (hours: number, periods: readonly EffectiveRate[]) => EffectiveRate[]

const minute = 60_000
const hour = 60 * minute

/** The hours between two instants, of whole minutes. */
export const hoursBetween = (from: number | Date, until: number | Date): number =>
  Math.trunc((Number(until) - Number(from)) / minute) / 60

/** Gives each period the part of the break that falls in it. */
const applyBreaktimeWindow = (
  periods: readonly EffectiveRate[],
  windowStart: Date,
  windowEnd: Date,
): EffectiveRate[] =>
  periods.map((period) => {
    // The comparisons are strict, so a period that only touches the window gets 0 hours rather
    // than none.
    if (period.until < windowStart || period.from > windowEnd) return period
    const start = Math.max(period.from.getTime(), windowStart.getTime())
    const end = Math.min(period.until.getTime(), windowEnd.getTime())
    // not in whole minutes: half a minute on either side would get lost
    return { ...period, hoursBreaktime: (end - start) / hour }
  })

/**
 * A period with on-call rates is ranked by what it pays when the worker is called.
 */
const rateOfPeriod = ({ onCall, rate }: EffectiveRate): number => (onCall?.called ?? rate).withoutVat

const takeFromLowestRates: ApplyBreaktime = (hours, periods) => {
  const breaktimes = new Map<EffectiveRate, number>()
  let remaining = hours
  // Sorts a copy, as sorting in place would reorder the caller's list. Among equal rates the
  // period that is listed first gives up its hours first.
  for (const period of [...periods].sort((a, b) => rateOfPeriod(a) - rateOfPeriod(b))) {
    if (remaining <= 0) break
    // A period can't give more than its own length: one hour of break over half an hour at 15 and
    // four hours at 18 takes 0.5 from each.
    const taken = Math.min(hoursBetween(period.from, period.until), remaining)
    breaktimes.set(period, taken)
    remaining -= taken
  }
  return periods.map((period) => {
    const hoursBreaktime = breaktimes.get(period)
    return hoursBreaktime === undefined ? period : { ...period, hoursBreaktime }
  })
}

function findShiftTimes(periods: readonly EffectiveRate[]): [start: number, end: number] {
  const starts = periods.map(({ from }) => from.getTime())
  const ends = periods.map(({ until }) => until.getTime())
  return [Math.min(...starts), Math.max(...ends)]
}

const takeHalfway: ApplyBreaktime = (hours, periods) => {
  const [start, end] = findShiftTimes(periods)
  const length = Math.round(hours * hour)
  // A break longer than the shift makes the window stick out on both sides; clipping to the
  // periods then takes their full length.
  const windowStart = start + Math.floor((end - start - length) / 2)
  return applyBreaktimeWindow(periods, new Date(windowStart), new Date(windowStart + length))
}

const takeAfterFourHours: ApplyBreaktime = (hours, periods) => {
  const [start, end] = findShiftTimes(periods)
  const length = Math.round(hours * hour)
  // A shift too short for a break after four hours has it at the end: from 08:00 to 11:00, half an
  // hour starts at 10:30.
  const windowStart = Math.min(start + 4 * hour, end - length)
  return applyBreaktimeWindow(periods, new Date(windowStart), new Date(windowStart + length))
}

/** Where the unpaid break of a shift is taken from. */
export const BreaktimeAlgorithm = registerEnum('BreaktimeAlgorithm', breaktimeAlgorithmKeys, {
  LowestRate: { icon: 'coin-blank', apply: takeFromLowestRates },
  Halfway: { icon: 'diamond-half-stroke', apply: takeHalfway },
  AfterFourHours: { icon: 'square-4', apply: takeAfterFourHours },
})
export type BreaktimeAlgorithm = KeyOf<typeof BreaktimeAlgorithm>
