import { daysFrom } from '@/core/dates/days'
import { type DateValue, parseDate, setTimeOfDay, toApiDate, toApiDateTime } from '@/core/dates/parse'

interface DayOfTime {
  /** Today by default. */
  date?: DateValue | null
  /** Takes a time to the day before or after on which it is close to this moment. */
  closeTo?: DateValue | null
  /** Moves the time on to a day on which it isn't before this moment. */
  forceValueAfter?: DateValue | null
}

/** In milliseconds. Further away is another shift of the same day, such as the late one for the early one. */
const closeness = 8 * 3_600_000

function findNearDay(day: string, time: string, closeTo: DateValue | null | undefined): string {
  const moment = parseDate(closeTo)?.getTime() ?? Number.NaN
  const isClose = (other: string) => Math.abs(setTimeOfDay(other, time).getTime() - moment) < closeness
  return [daysFrom(day, -1), daysFrom(day, 1)].find(isClose) ?? day
}

/** The date-time of a time of day, in the platform's form. */
export function placeTime(time: string, { date, closeTo, forceValueAfter }: DayOfTime): string {
  const limit = parseDate(forceValueAfter)?.getTime() ?? Number.NaN
  let day = findNearDay(toApiDate(date ?? new Date()), time, closeTo)
  while (setTimeOfDay(day, time).getTime() < limit) day = daysFrom(day, 1)
  return toApiDateTime(setTimeOfDay(day, time))
}

/** The hour of the day that "5 pm" stands for. */
export const readHourOfHalf = (hour: string, half: string): number =>
  (Number(hour) % 12) + (half.toLowerCase() === 'p' ? 12 : 0)

/** "7", "14", "14:", "14." and "14:3" are completed when someone leaves it at that. */
export function completeTime(typed: string): string {
  const text = typed.replace(/[.,]$/, ':')
  if (/^\d$/.test(text)) return `0${text}:00`
  return /^([01]\d|2[0-3]):?[0-5]?$/.test(text) ? `${text.replace(/^(..):?/, '$1:')}00`.slice(0, 5) : text
}
