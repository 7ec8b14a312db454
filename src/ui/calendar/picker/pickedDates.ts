import { uniqBy } from 'es-toolkit/array'
import { toApiDate } from '@/core/dates/parse'

/** The dates after days were selected or deselected: each day at most once. */
export function changePickedDates(dates: readonly Date[], days: readonly Date[], select: boolean): Date[] {
  if (select) return uniqBy([...dates, ...days], (date) => toApiDate(date))
  const removed = new Set(days.map((date) => toApiDate(date)))
  return dates.filter((date) => !removed.has(toApiDate(date)))
}
