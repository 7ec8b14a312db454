import type { Translator } from '@/core/i18n/translator'
import { compact } from '@/core/util/lists'
import { dropOverruled, hasOnCallValue } from '@/domain/rates/surcharges/periods'
import { formatClock, isSimpleSurcharge } from '@/domain/rates/surcharges/schedule'
import type { SurchargeRule } from '@/domain/records/rates'
import type { ApiTime } from '@/domain/records/values'
import type { TransformValue } from '@/ui/forms/engine/useFormControl'
import { surchargeWeekDays } from './weekGrid'

type OptionalTime = ApiTime | null | undefined

/** Stores what a time input shows, "22:00", with its seconds. */
export const clockTime: TransformValue<string | null> = {
  cast: (time: OptionalTime) => (time ? formatClock(time) : null),
  uncast: (clock) => (clock ? `${clock}:00` : null),
}

/** Midnight as the end of a day. */
export const toEndTime = <Time extends OptionalTime>(time: Time): Time | '24:00:00' =>
  time?.startsWith('00:00') ? '24:00:00' : time

interface DailyWindow {
  from_time?: ApiTime | null
  until_time?: ApiTime | null
}

/** A window that runs past midnight, or has one end only, is none within a day. */
const isWithinDay = (window: DailyWindow): window is { from_time: ApiTime; until_time: ApiTime } =>
  Boolean(window.from_time && window.until_time && window.from_time < window.until_time)

/** A surcharge with both times that can never apply: the rates are looked up day by day. */
export const runsPastMidnight = (window: DailyWindow): boolean =>
  Boolean(window.from_time && window.until_time) && !isWithinDay(window)

const limits = [
  ['minimum_start_time', 'maximum_start_time'],
  ['minimum_end_time', 'maximum_end_time'],
  ['minimum_shift_duration', 'maximum_shift_duration'],
] as const

/** The upper limit that isn't above its lower one, as with a start after 22:00 and by 02:00: no shift meets both. */
export const findCrossedLimit = (surcharge: SurchargeRule) =>
  limits.find(([minimum, maximum]) => {
    const [lowest, highest] = [surcharge[minimum], surcharge[maximum]]
    return lowest && highest && lowest >= highest
  })?.[1]

/** Whether the week grid can draw all that there is to say about a surcharge; a list shows the others. */
export const fitsWeekGrid = (surcharge: SurchargeRule): boolean =>
  isSimpleSurcharge(surcharge) &&
  !surcharge.is_global &&
  Boolean(surcharge.days_of_week?.length) &&
  isWithinDay(surcharge)

const overlap = (one: SurchargeRule, other: SurchargeRule): boolean =>
  isWithinDay(one) &&
  isWithinDay(other) &&
  one.from_time < other.until_time &&
  other.from_time < one.until_time &&
  Boolean(one.days_of_week?.some((day) => other.days_of_week?.includes(day)))

/** Fails, with a text for the user, when two surcharges are about the same hours of a weekday. */
export function checkSurchargeOverlap(surcharges: readonly SurchargeRule[], translate: Translator): true {
  surcharges.forEach((one, index) => {
    const other = surcharges.slice(index + 1).find((later) => overlap(one, later))
    if (other) throw new Error(translate('error.intervals-overlap', { s1: one.title, s2: other.title }))
  })
  return true
}

const isInForce = (
  { is_global, days_of_week, from_time, until_time }: SurchargeRule,
  day: number,
  time: ApiTime,
): boolean =>
  Boolean(is_global) ||
  ((!days_of_week || days_of_week.includes(day)) &&
    (from_time ?? '00:00:00') <= time &&
    time < (until_time ?? '24:00:00'))

/**
 * Those that lack a rate for standing by while another one has it in the same hours. Only the first that applies
 * counts for standing by, so there it is paid as work.
 */
export function findMissingStandbyRates(surcharges: readonly SurchargeRule[]): SurchargeRule[] {
  const times = ['00:00:00', ...compact(surcharges.flatMap((rule) => [rule.from_time, rule.until_time]))]
  const isMissedAt = (rule: SurchargeRule, day: number, time: ApiTime) => {
    const inForce = surcharges.filter((each) => isInForce(each, day, time))
    return dropOverruled(inForce)[0] === rule && inForce.some(hasOnCallValue)
  }
  return surcharges.filter(
    (rule) =>
      !hasOnCallValue(rule) &&
      surchargeWeekDays.some((day) => times.some((time) => isMissedAt(rule, day, time))),
  )
}
