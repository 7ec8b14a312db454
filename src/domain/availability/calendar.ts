import { parseDate, setTimeOfDay, toApiDate } from '@/core/dates/parse'
import type { AvailabilityCalendar } from '@/domain/records/planning'
import type { ApiDate, ApiTime } from '@/domain/records/values'

/** When a worker can work on a date. */
export type DayAvailability =
  | { type: 'Unavailable'; updated_at?: Date }
  | { type: 'Available'; start: Date; end: Date; endIsNextDay: boolean; updated_at?: Date }

type AvailableTimes = Exclude<AvailabilityCalendar['availability'][ApiDate], false>

const withSeconds = (time: ApiTime): ApiTime => time.padEnd(8, ':00')

/** Times are compared as on the clock, since an hour is missing or doubled on two nights a year. */
function parseTimes(date: ApiDate, [from, until, nextDay]: AvailableTimes) {
  const start = setTimeOfDay(date, from)
  if (Number.isNaN(start.getTime())) throw new Error(`Invalid date: "${date}"`)
  const isNextDay = nextDay === '+1' || withSeconds(until) <= withSeconds(from)
  const end = setTimeOfDay(isNextDay ? setTimeOfDay(date, '24:00') : date, until)
  return { start, end, endIsNextDay: toApiDate(end) !== toApiDate(start) }
}

/** The worker's availability by date; a date that can't be read counts as unavailable. */
export function parseAvailabilityCalendar(
  calendar: AvailabilityCalendar | null | undefined,
): Record<ApiDate, DayAvailability> {
  const parsed: Record<ApiDate, DayAvailability> = {}
  const updates = new Map(calendar?.update_log?.flatMap(({ at, dates }) => dates.map((date) => [date, at])))
  for (const [date, times] of Object.entries(calendar?.availability ?? {})) {
    const updated_at = parseDate(updates.get(date))
    try {
      parsed[date] = times
        ? { type: 'Available', ...parseTimes(date, times), updated_at }
        : { type: 'Unavailable', updated_at }
    } catch (error) {
      console.warn(`Error parsing availability-item for AvailabilityCalendar #${calendar?.id}`, {
        date,
        times,
        error,
      })
      parsed[date] = { type: 'Unavailable', updated_at: new Date() }
    }
  }
  return parsed
}
