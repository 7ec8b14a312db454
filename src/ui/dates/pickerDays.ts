import {
  addDays,
  addMonths,
  endOfISOWeek,
  endOfMonth,
  startOfISOWeek,
  startOfMonth,
} from '@/core/dates/calendar'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { type DateBounds, isWithinBounds } from '../calendar/month/dayState'
import { monthKeyOf } from '../calendar/month/monthGrid'

const moves: { [key: string]: (date: Date) => Date } = {
  ArrowLeft: (date) => addDays(date, -1),
  ArrowRight: (date) => addDays(date, 1),
  ArrowUp: (date) => addDays(date, -7),
  ArrowDown: (date) => addDays(date, 7),
  Home: (date) => startOfISOWeek(date),
  End: (date) => endOfISOWeek(date),
  PageUp: (date) => addMonths(date, -1),
  PageDown: (date) => addMonths(date, 1),
  'Shift+PageUp': (date) => addMonths(date, -12),
  'Shift+PageDown': (date) => addMonths(date, 12),
}

/** The day to which a key leads from another, no further than the bounds; none for other keys. */
export function dayAfterKey(
  date: Date,
  { key, shiftKey }: { key: string; shiftKey: boolean },
  { minDate, maxDate }: DateBounds = {},
): Date | undefined {
  const move = (shiftKey && moves[`Shift+${key}`]) || moves[key]
  const next = move?.(date)
  if (next && minDate && !isWithinBounds(next, { minDate })) return minDate
  if (next && maxDate && !isWithinBounds(next, { maxDate })) return maxDate
  return next
}

/** Whether the month before (-1) or after (1) has a day within the bounds. */
export function canStepMonth(month: Date, step: -1 | 1, { minDate, maxDate }: DateBounds): boolean {
  const next = addMonths(startOfMonth(month), step)
  return step < 0 ? isWithinBounds(endOfMonth(next), { minDate }) : isWithinBounds(next, { maxDate })
}

/** Of one month in a picker, in pixels, for letters of the usual size. */
const datePickerMonthWidth = 220

/** How many months fit beside each other. */
export const countPickerMonths = (width: number): number =>
  Math.max(1, Math.floor(width / datePickerMonthWidth))

/** The day at which the Tab key stops: the first of the wanted ones that can be chosen, else the first of all. */
export function findTabStop(
  months: readonly Date[],
  wanted: readonly (string | undefined)[],
  bounds: DateBounds,
): string | undefined {
  const shown = months.map(monthKeyOf)
  const canChoose = (day: string) => shown.includes(day.slice(0, 7)) && isWithinBounds(parseDate(day), bounds)
  const days = [...wanted, `${shown[0]}-01`, bounds.minDate ? toApiDate(bounds.minDate) : undefined]
  return days.find((day) => day && canChoose(day))
}

/** The day in Amsterdam of a stored value; nothing for one that is no date. */
export function readDay(value: string | null | undefined): string | undefined {
  const day = value && toApiDate(value)
  return day && day !== 'INVALID' ? day : undefined
}
