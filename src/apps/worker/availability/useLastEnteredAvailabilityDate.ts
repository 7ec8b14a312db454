import { useSyncResource } from '@/core/store/readers'
import type { Worker } from '@/domain/records/people'
import type { AvailabilityCalendar } from '@/domain/records/planning'
import type { ApiDate } from '@/domain/records/values'

interface LastEntered {
  calendar?: AvailabilityCalendar
  lastEnteredDate?: ApiDate
}

/** How far a worker's calendar has been filled in. */
export function useLastEnteredAvailabilityDate(worker: Pick<Worker, 'id'>): LastEntered {
  const calendar = useSyncResource('availabilityCalendars').find(({ worker_id }) => worker_id === worker.id)
  return calendar ? { calendar, lastEnteredDate: Object.keys(calendar.availability).sort().at(-1) } : {}
}
