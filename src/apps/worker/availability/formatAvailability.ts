/*
 * Turns an availability into one line of text, whether it comes as a calendar entry with dates or
 * in the stored form.
 */
import { formatTime } from '@/core/dates/format'
import { toArray } from '@/core/util/lists'
import type { DayAvailability } from '@/domain/availability/calendar'
import type { StoredAvailability } from '@/domain/records/planning'

/** "22:00 - 06:00 (+1d)", or "-" for a day on which the worker can't work. */
export function formatAvailability(value: DayAvailability | StoredAvailability): string {
  // Comes first because the in operator below throws on false.
  if (!value) return '-'
  if ('type' in value) {
    if (value.type === 'Unavailable') return '-'
    return `${formatTime(value.start)} - ${formatTime(value.end)}${value.endIsNextDay ? ' (+1d)' : ''}`
  }
  const [from, until, nextDay] = toArray(value)
  return `${from} - ${until}${nextDay === '+1' ? ' (+1)' : ''}`
}
