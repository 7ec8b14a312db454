import { useSyncModels } from '@/core/store/readers'
import { useFindWork } from '@/domain/find-work/context'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

/** The first of the shifts that the worker got: links to open work lead on to it. */
export function useOwnShiftAmong(shiftIds: readonly RecordId[]): Shift | undefined {
  const { worker } = useFindWork()
  return useSyncModels('shifts', shiftIds).find(
    ({ worker_id, status }) => worker_id === worker.id && (status === 'Booked' || status === 'Declared'),
  )
}
