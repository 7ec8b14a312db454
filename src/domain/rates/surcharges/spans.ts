import { setTimeOfDay } from '@/core/dates/parse'
import { toWallClock } from '@/core/dates/zone'
import { joinFields } from '@/core/util/joinFields'
import type { HolidaySurcharge, SurchargeRule } from '@/domain/records/rates'
import type { ApiTime } from '@/domain/records/values'
import { isoWeekday } from '@/domain/weekSchedule/schedule'

export interface TimeSpan {
  startsAt: Date
  endsAt: Date
}

/** What a rule can ask of a shift beside its weekdays and hours. */
export const surchargeLimits = [
  'minimum_shift_duration',
  'maximum_shift_duration',
  'minimum_start_time',
  'maximum_start_time',
  'minimum_end_time',
  'maximum_end_time',
] as const

/** All that decides when a rule applies, so that every limit that is read here is in the list. */
export type TimedRule = Pick<
  SurchargeRule,
  'is_global' | 'days_of_week' | 'from_time' | 'until_time' | (typeof surchargeLimits)[number]
>

export type SurchargeSpan =
  (SurchargeRule & TimeSpan & { type: 'Normal' }) | (HolidaySurcharge & TimeSpan & { type: 'Holiday' })

/** The part of a shift that surcharges are looked up for, on the weekday of its start. */
interface Stretch extends TimeSpan {
  weekday: number
  startTime: ApiTime
  /** "24:00" at midnight. */
  endTime: ApiTime
  shift: TimeSpan
  /** The times that the bounds of a rule apply to; absent when the shift starts or ends on another day. */
  shiftStartTime?: ApiTime
  shiftEndTime?: ApiTime
}

const minutesOfDay = 24 * 60
const twoDigits = (value: number): string => String(value).padStart(2, '0')

/** "HH:mm": a time with seconds, as rules have, sorts after the same time without. */
function readClock(date: Date): { day: number; time: ApiTime } {
  const minutes = Math.floor(toWallClock(date.getTime()).getTime() / 60_000)
  const day = Math.floor(minutes / minutesOfDay)
  const minuteOfDay = minutes - day * minutesOfDay
  return { day, time: `${twoDigits(Math.floor(minuteOfDay / 60))}:${twoDigits(minuteOfDay % 60)}` }
}

const addHours = (date: Date, hours: number): Date => new Date(date.getTime() + hours * 3_600_000)
const earliest = (a: Date, b: Date): Date => (a < b ? a : b)
const latest = (a: Date, b: Date): Date => (a > b ? a : b)

function describeStretch({ startsAt, endsAt }: TimeSpan, shift: TimeSpan): Stretch {
  const [start, end] = [readClock(startsAt), readClock(endsAt)]
  const [shiftStart, shiftEnd] = [readClock(shift.startsAt), readClock(shift.endsAt)]
  return {
    startsAt,
    endsAt,
    weekday: isoWeekday(startsAt),
    startTime: start.time,
    endTime: end.time === '00:00' ? '24:00' : end.time,
    shift,
    shiftStartTime: start.day === shiftStart.day ? shiftStart.time : undefined,
    shiftEndTime: end.day === shiftEnd.day ? shiftEnd.time : undefined,
  }
}

type Bound = ApiTime | null | undefined

const isWithinBounds = (time: ApiTime | undefined, minimum: Bound, maximum: Bound): boolean =>
  time === undefined ? !minimum && !maximum : !(minimum && time < minimum) && !(maximum && time > maximum)

const appliesTo = (rule: TimedRule, stretch: Stretch): boolean =>
  (!rule.days_of_week || rule.days_of_week.includes(stretch.weekday)) &&
  !(rule.from_time && rule.from_time > stretch.endTime) &&
  !(rule.until_time && rule.until_time <= stretch.startTime) &&
  isWithinBounds(stretch.shiftStartTime, rule.minimum_start_time, rule.maximum_start_time) &&
  isWithinBounds(stretch.shiftEndTime, rule.minimum_end_time, rule.maximum_end_time)

/** When the rule applies: its window of the day, cut by how long the shift has lasted. */
function findSpan(rule: TimedRule, stretch: Stretch): TimeSpan | undefined {
  const { startsAt, endsAt, shift } = stretch
  if (rule.is_global) return { startsAt, endsAt }
  if (!appliesTo(rule, stretch)) return undefined
  const { minimum_shift_duration: minimum, maximum_shift_duration: maximum } = rule
  if (minimum && addHours(shift.startsAt, minimum) > shift.endsAt) return undefined

  const windowStart = setTimeOfDay(startsAt, rule.from_time ?? stretch.startTime)
  const windowEnd = setTimeOfDay(startsAt, rule.until_time ?? stretch.endTime)
  const span = {
    startsAt: minimum ? latest(addHours(shift.startsAt, minimum), windowStart) : windowStart,
    endsAt: maximum
      ? earliest(addHours(shift.startsAt, maximum), windowEnd)
      : rule.until_time
        ? windowEnd
        : endsAt,
  }
  return span.startsAt < span.endsAt ? span : undefined
}

/**
 * When each rule applies within a shift. Rules are about one day, so a shift over midnight is looked up in
 * two stretches: before and after its last midnight.
 */
export function getSurchargeSpans({
  surcharges,
  startsAt,
  endsAt,
  originalStartsAt = startsAt,
  originalEndsAt = endsAt,
}: TimeSpan & {
  surcharges: readonly SurchargeRule[]
  /** The shift's own times, of a stretch that was cut from it. */
  originalStartsAt?: Date
  originalEndsAt?: Date
}): SurchargeSpan[] {
  const shift = { startsAt: originalStartsAt, endsAt: originalEndsAt }
  const midnight = setTimeOfDay(endsAt, '00:00')
  const stretches =
    startsAt < midnight && midnight < endsAt
      ? [
          { startsAt, endsAt: midnight },
          { startsAt: midnight, endsAt },
        ]
      : [{ startsAt, endsAt }]
  return stretches.flatMap((part) => {
    const stretch = describeStretch(part, shift)
    return surcharges.flatMap((rule) => {
      const span = findSpan(rule, stretch)
      return span ? joinFields(rule, { ...span, type: 'Normal' as const }) : []
    })
  })
}
