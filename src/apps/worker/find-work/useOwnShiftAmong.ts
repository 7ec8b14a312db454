import { useSyncModels } from '@/core/store/readers'
import { useFindWork } from '@/domain/find-work/context'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { isBookedShift, isSameWork } from '@/domain/shifts/rules'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'

/** The first of the shifts that the worker got: links to open work lead on to it. */
export function useOwnShiftAmong(shiftIds: readonly RecordId[]): Shift | undefined {
  const { worker } = useFindWork()
  const shifts = useSyncModels('shifts', shiftIds)
  const own = useSyncFilteredModels('shifts', { worker_id: worker.id }).filter(isBookedShift)
  return (
    shifts.find(({ id }) => own.some((shift) => shift.id === id)) ??
    // who took the last place of a shift has the shift itself; the others have copies of it
    own.find((copy) => shifts.some((shift) => isSameWork(shift, copy)))
  )
}
