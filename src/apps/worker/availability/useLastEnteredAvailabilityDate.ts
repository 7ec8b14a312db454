import { daysFrom } from '@/core/dates/days'
import { useToday } from '@/core/dates/useToday'
import { useSyncResource } from '@/core/store/readers'
import type { Worker } from '@/domain/records/people'
import type { AvailabilityCalendar } from '@/domain/records/planning'
import type { ApiDate } from '@/domain/records/values'

/**
 * The last date up to which a calendar has been filled in. A holiday that was entered months ahead says nothing of the
 * weeks before it, while free weekends may be left out.
 */
export const findLastEnteredDate = (
  { availability }: Pick<AvailabilityCalendar, 'availability'>,
  today: ApiDate,
): ApiDate | undefined =>
  Object.keys(availability)
    .sort()
    .reduce<ApiDate | undefined>(
      (last, date) => (date <= daysFrom(last && last > today ? last : today, 7) ? date : last),
      undefined,
    )

/** How far a worker's calendar has been filled in. */
export function useLastEnteredAvailabilityDate(worker: Pick<Worker, 'id'>): ApiDate | undefined {
  const calendar = useSyncResource('availabilityCalendars').find(({ worker_id }) => worker_id === worker.id)
  const today = useToday()
  return calendar && findLastEnteredDate(calendar, today)
}
