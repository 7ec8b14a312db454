/*
 * Cuts a shift into consecutive periods and gives each the surcharges that count in it. The rules
 * of the salary house and its holidays become time spans; the shift is cut at all their bounds and
 * at those of the on-call window and its calls, so that a span covers a part wholly or not at all.
 * Overruled surcharges are then dropped and equal neighbours joined again. Results are remembered
 * per salary house object, except for shifts with an on-call start.
 */
import { type DateValue, parseDate, setTimeOfDay, toApiDate } from '@/core/dates/parse'
import type { AppliedSurcharge, OnCallUse, SurchargeAmounts, SurchargePeriod } from '@/domain/rates/types'
import type { SalaryHouse, SalaryHouseVersion, SurchargeValue } from '@/domain/records/rates'
import type { OnCallActivePeriod } from '@/domain/records/shifts'
import { getActiveVersion } from '../rules/versions'
import { getSurchargeSpans, type SurchargeSpan, type TimeSpan } from './spans'

interface OnCallWindow extends TimeSpan {
  /** The times at which the worker was called. */
  calls: TimeSpan[]
}

export interface SurchargePeriodsInput {
  salaryHouse?: SalaryHouse | null
  /** Of the shift's own day: it may begin past midnight, on a day without a version. */
  salaryHouseVersion?: SalaryHouseVersion | null
  startsAt: DateValue
  endsAt: DateValue
  onCallStartsAt?: DateValue | null
  onCallEndsAt?: DateValue | null
  onCallActivePeriods?: readonly OnCallActivePeriod[] | null
}

const covers = (span: TimeSpan, part: TimeSpan): boolean =>
  span.startsAt <= part.startsAt && span.endsAt >= part.endsAt

/**
 * Spans that only touch don't overlap.
 */
const overlaps = (span: TimeSpan, part: TimeSpan): boolean =>
  span.startsAt < part.endsAt && span.endsAt > part.startsAt

const getHolidaySpans = (salaryHouse: SalaryHouse, shift: TimeSpan): SurchargeSpan[] => {
  // Holidays are looked up by the dates on which the shift starts and ends.
  const dates = [toApiDate(shift.startsAt), toApiDate(shift.endsAt)]
  return (salaryHouse.holiday_surcharges ?? [])
    .filter(({ date }) => dates.includes(date))
    .map((surcharge) => ({
      ...surcharge,
      startsAt: setTimeOfDay(surcharge.date, surcharge.from_time),
      endsAt: setTimeOfDay(surcharge.date, surcharge.until_time),
      type: 'Holiday' as const,
    }))
}

function readOnCallWindow(input: SurchargePeriodsInput): OnCallWindow | undefined {
  const { onCallStartsAt, onCallEndsAt, onCallActivePeriods } = input
  // Both ends are needed; with one missing the shift counts as not on call, whatever calls are
  // given.
  if (!onCallStartsAt || !onCallEndsAt) return undefined
  return {
    startsAt: parseDate(onCallStartsAt),
    endsAt: parseDate(onCallEndsAt),
    calls: (onCallActivePeriods ?? []).map(({ starts_at, ends_at }) => ({
      startsAt: parseDate(starts_at),
      endsAt: parseDate(ends_at),
    })),
  }
}

/** Cuts the shift wherever one of the spans starts or ends. */
function cutShift(shift: TimeSpan, spans: readonly TimeSpan[]): TimeSpan[] {
  const start = shift.startsAt.getTime()
  const end = shift.endsAt.getTime()
  // Bounds outside the shift or on its edges are left out, so the parts never reach beyond it.
  const inside = spans
    .flatMap(({ startsAt, endsAt }) => [startsAt.getTime(), endsAt.getTime()])
    .filter((time) => time > start && time < end)
  // The set keeps a bound that two spans share from giving a part without length, as when one ends
  // at midnight and the next begins there.
  const boundaries = [...new Set([start, ...inside, end])].sort((a, b) => a - b)
  return boundaries
    .slice(1)
    .map((time, index) => ({ startsAt: new Date(boundaries[index] ?? start), endsAt: new Date(time) }))
}

/** A surcharge that isn't cumulative takes the place of all before it; later ones are added. */
export function dropOverruled<Rule extends Pick<SurchargeSpan, 'is_cumulative'>>(surcharges: Rule[]): Rule[] {
  // For evening, night and a saturday that isn't cumulative only saturday is left; when saturday
  // is cumulative, night and saturday are. An index of 0 or -1 means that there is nothing to
  // drop.
  const last = surcharges.findLastIndex(({ is_cumulative }) => !is_cumulative)
  return last > 0 ? surcharges.slice(last) : surcharges
}

/** What counts in ordinary hours, and when the worker is called. */
export const normalAmounts = (surcharge: SurchargeValue): SurchargeAmounts => ({
  additionalRateKey: surcharge.additional_rate_key,
  amount: surcharge.amount,
  percentage: surcharge.percentage,
})

/** What counts in on-call hours in which nobody calls. */
export const standbyAmounts = (surcharge: SurchargeValue): SurchargeAmounts => ({
  additionalRateKey: surcharge.on_call_additional_rate_key,
  amount: surcharge.on_call_amount,
  percentage: surcharge.on_call_percentage,
})

export const hasOnCallValue = (surcharge: SurchargeValue): boolean =>
  !!(surcharge.on_call_additional_rate_key || surcharge.on_call_amount || surcharge.on_call_percentage)

/**
 * Outside on-call hours, or without on-call values, only the normal amounts are given. Otherwise
 * the amounts in use are put on top and both sets are kept beside them.
 */
function applySurcharge(surcharge: SurchargeSpan, usedOnCall: OnCallUse | undefined): AppliedSurcharge {
  const { key, title } = surcharge
  const called = normalAmounts(surcharge)
  if (!usedOnCall || !hasOnCallValue(surcharge)) return { key, title, ...called }
  const onCall = { called, notCalled: standbyAmounts(surcharge), used: usedOnCall }
  return { key, title, ...onCall[usedOnCall], onCall }
}

function getOnCallUse(part: TimeSpan, onCall: OnCallWindow | undefined): OnCallUse | undefined {
  if (!onCall || !overlaps(onCall, part)) return undefined
  // The shift is cut at the bounds of the calls too, so a part lies either wholly inside a call or
  // wholly outside it.
  return onCall.calls.some((call) => covers(call, part)) ? 'called' : 'notCalled'
}

/**
 * Depends on the order of the surcharges and leaves out their amounts.
 */
const surchargesText = ({ surcharges = [] }: Partial<SurchargePeriod>): string =>
  surcharges.map(({ key, onCall }) => `${key}${onCall?.used ?? ''}`).join(', ')

/** Whether two periods have the same surcharges and, on call, the worker was called in both or neither. */
export const haveEqualSurcharges = (a: Partial<SurchargePeriod>, b: Partial<SurchargePeriod>): boolean =>
  surchargesText(a) === surchargesText(b)

function mergeEqualNeighbours(periods: readonly SurchargePeriod[]): SurchargePeriod[] {
  const merged: SurchargePeriod[] = []
  for (const period of periods) {
    const previous = merged.at(-1)
    // Extends a copy, since the periods are copied when they are added; the input stays as it was.
    if (previous && haveEqualSurcharges(previous, period)) previous.until = period.until
    else merged.push({ ...period })
  }
  return merged
}

const wholePeriod = ({ startsAt, endsAt }: TimeSpan): SurchargePeriod => ({
  from: startsAt,
  until: endsAt,
  surcharges: [],
})

function cutIntoPeriods(
  salaryHouse: SalaryHouse,
  shift: TimeSpan,
  input: SurchargePeriodsInput,
): SurchargePeriod[] {
  // The version at the start counts for the whole shift, also when another one begins at midnight.
  const version = getActiveVersion(salaryHouse, shift.startsAt) ?? input.salaryHouseVersion
  const surcharges = version?.surcharges ?? []
  // Holidays come last, so one that isn't cumulative overrules the ordinary surcharges.
  const spans = [...getSurchargeSpans({ surcharges, ...shift }), ...getHolidaySpans(salaryHouse, shift)]
  // Without surcharges the on-call times make no difference, so the shift stays in one piece.
  if (!spans.length) return [wholePeriod(shift)]

  const onCall = readOnCallWindow(input)
  const periods = cutShift(shift, [...spans, ...(onCall ? [onCall, ...onCall.calls] : [])]).map((part) => {
    // Only the first surcharge that is left gets the on-call use; those added to it count with
    // their normal amounts.
    const onCallUse = getOnCallUse(part, onCall)
    return {
      from: part.startsAt,
      until: part.endsAt,
      surcharges: dropOverruled(spans.filter((span) => covers(span, part))).map((surcharge, index) =>
        applySurcharge(surcharge, index ? undefined : onCallUse),
      ),
    }
  })
  return mergeEqualNeighbours(periods)
}

/** A board prices the same shifts for each of its workers. */
const knownPeriods = new WeakMap<SalaryHouse, Map<string, readonly SurchargePeriod[]>>()

/** Cuts a shift into the periods that have their own surcharges by the salary house's rules. */
export function getSurchargePeriods(input: SurchargePeriodsInput): readonly SurchargePeriod[] {
  const { salaryHouse } = input
  const shift = { startsAt: parseDate(input.startsAt), endsAt: parseDate(input.endsAt) }
  // The comparison is negated so that an invalid date, which compares as false, ends up here too.
  if (!salaryHouse || !(shift.startsAt < shift.endsAt)) return [wholePeriod(shift)]
  // The key below holds only the start and end, which can't tell apart shifts with different
  // calls.
  if (input.onCallStartsAt) return cutIntoPeriods(salaryHouse, shift, input)

  const known = knownPeriods.get(salaryHouse) ?? new Map<string, readonly SurchargePeriod[]>()
  const times = `${shift.startsAt.getTime()}-${shift.endsAt.getTime()}`
  const periods = known.get(times) ?? cutIntoPeriods(salaryHouse, shift, input)
  // Callers with the same house and times share one array, so they must not change it. The house
  // must not be changed in place either, as its old periods would still be found.
  knownPeriods.set(salaryHouse, known.set(times, periods))
  return periods
}
