import { isWeekend } from '@/core/dates/calendar'
import { toApiDate } from '@/core/dates/parse'
import { type CalendarDay, monthKeyOf } from './monthGrid'

/** What a calendar marks on a day. */
export interface DayState {
  isDisabled?: boolean
  /** The day belongs to the month before or after. */
  isOutsideView?: boolean
  isSelected?: boolean
  /** The user is dragging over it. */
  isHovering?: boolean
  isToday?: boolean
  isWeekend?: boolean
  isAvailable?: boolean
  isUnavailable?: boolean
  hasOptation?: boolean
  hasBooking?: boolean
  hasDeclaredShift?: boolean
}

/** By "yyyy-MM-dd". */
export type DayStates = { readonly [dayKey: string]: DayState | undefined }

/** Whole days count: the time of a bound has no effect. */
export interface DateBounds {
  minDate?: Date | null
  maxDate?: Date | null
}

export function isWithinBounds(date: Date, { minDate, maxDate }: DateBounds): boolean {
  const key = toApiDate(date)
  return (!minDate || key >= toApiDate(minDate)) && (!maxDate || key <= toApiDate(maxDate))
}

export const isToday = (date: Date): boolean => toApiDate(date) === toApiDate(new Date())

/** The state of each day; what the calendar's page says of a day comes last. */
export function buildDayStates(
  days: readonly CalendarDay[],
  { month, dayStates, ...bounds }: DateBounds & { month?: Date; dayStates?: DayStates },
): DayStates {
  const monthKey = month ? monthKeyOf(month) : ''
  return Object.fromEntries(
    days.map(({ key, date }) => [
      key,
      {
        isDisabled: !isWithinBounds(date, bounds),
        isOutsideView: !key.startsWith(monthKey),
        ...dayStates?.[key],
      },
    ]),
  )
}

export const isWeekendDay = (date: Date): boolean => isWeekend(date)

/** The names of all marks of a day, as classes for its style. */
export function dayClassName(date: Date, dayState: DayState = {}): string {
  const marks: DayState = {
    isToday: isToday(date),
    isWeekend: isWeekendDay(date),
    ...dayState,
  }
  return Object.entries(marks)
    .filter(([, isSet]) => isSet)
    .map(([name]) => name)
    .join(' ')
}
