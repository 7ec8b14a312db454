import { type DateValue, parseDate, setTimeOfDay, toApiDate, toApiDateTime } from '@/core/dates/parse'

interface DayOfTime {
  /** Today by default. */
  date?: DateValue | null
  /** Moves the time on to a day on which it isn't before this moment. */
  forceValueAfter?: DateValue | null
}

/** The date-time of a time of day, in the platform's form. */
export function placeTime(time: string, { date, forceValueAfter }: DayOfTime): string {
  const limit = parseDate(forceValueAfter)?.getTime() ?? Number.NaN
  const firstDay = new Date(`${toApiDate(date ?? new Date())}T12:00:00Z`)
  let placed = setTimeOfDay(firstDay, time)
  while (placed.getTime() < limit) {
    // by the calendar: a day isn't always 24 hours
    firstDay.setUTCDate(firstDay.getUTCDate() + 1)
    placed = setTimeOfDay(firstDay, time)
  }
  return toApiDateTime(placed)
}

/** "14", "14:" and "14:3" are completed when someone leaves it at that. */
export const completeTime = (text: string): string =>
  /^([01]\d|2[0-3]):?[0-5]?$/.test(text) ? `${text.replace(/^(..):?/, '$1:')}00`.slice(0, 5) : text
