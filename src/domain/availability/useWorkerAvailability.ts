/*
 * Reads the availability calendars from the store and parses those of the workers asked for. The
 * work is always done for a list and memoized on the calendars and the ids; a single id is only
 * unwrapped at the end.
 */
import { useMemo } from 'react'
import { useSyncResource } from '@/core/store/readers'
import { toArray } from '@/core/util/lists'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { type DayAvailability, parseAvailabilityCalendar } from './calendar'

export type AvailabilityByDate = Record<ApiDate, DayAvailability>
type AvailabilityByWorker = Record<RecordId, AvailabilityByDate>

/** When a worker can work, by date; for a list of workers by worker id. */
export function useWorkerAvailability(workerId: RecordId): AvailabilityByDate
export function useWorkerAvailability(workerIds: readonly RecordId[]): AvailabilityByWorker
export function useWorkerAvailability(workerIds: RecordId | readonly RecordId[]) {
  const calendars = useSyncResource('availabilityCalendars')
  // Joined to a string so that a new array with the same ids, as callers may pass on each render,
  // does not parse everything again.
  const ids = toArray(workerIds).join()
  const byWorker = useMemo((): AvailabilityByWorker => {
    // A Map keeps the last entry of a key, so reversing lets a worker's first calendar win.
    const firstCalendars = new Map(calendars.toReversed().map((calendar) => [calendar.worker_id, calendar]))
    // Splitting an empty string gives one empty part, which Number would turn into worker 0.
    const wanted = ids ? ids.split(',').map(Number) : []
    return Object.fromEntries(wanted.map((id) => [id, parseAvailabilityCalendar(firstCalendars.get(id))]))
  }, [calendars, ids])
  return typeof workerIds === 'number' ? byWorker[workerIds] : byWorker
}
