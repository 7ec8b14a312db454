import { parseDate } from '@/core/dates/parse'
import type { DayAvailability } from '@/domain/availability/calendar'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'

/** How well the hours of a shift must fit those that a worker has given. */
export type AvailabilityMethod = 'FullyAvailable' | 'PartlyAvailable' | 'Unavailable' | 'NotUnavailable'

/** In milliseconds. */
interface TimeSpan {
  start: number
  end: number
}

export const getShiftSpan = ({ starts_at, ends_at }: Pick<Shift, 'starts_at' | 'ends_at'>): TimeSpan => ({
  start: parseDate(starts_at).getTime(),
  end: parseDate(ends_at).getTime(),
})

/** Whether a time fits what a worker has said of its day, if anything. */
export function fitsAvailability(
  { start, end }: TimeSpan,
  day: DayAvailability | undefined,
  method: AvailabilityMethod,
): boolean {
  if (!day) return method === 'NotUnavailable'
  if (day.type === 'Unavailable') return method === 'Unavailable'
  const [from, until] = [day.start.getTime(), day.end.getTime()]
  if (method === 'FullyAvailable') return start >= from && end <= until
  const overlaps = start < until && end > from
  return method === 'Unavailable' ? !overlaps : overlaps
}

export const isShiftWithinAvailability = ({
  shift,
  availability,
  method = 'FullyAvailable',
}: {
  shift: Pick<Shift, 'date' | 'starts_at' | 'ends_at'>
  availability: Record<ApiDate, DayAvailability>
  method?: AvailabilityMethod
}): boolean => fitsAvailability(getShiftSpan(shift), availability[shift.date], method)
