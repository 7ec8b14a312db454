import { uniq } from 'es-toolkit'
import { useMemo } from 'react'
import { useSyncModels } from '@/core/store/readers'
import { joinFields } from '@/core/util/joinFields'
import type { Shift } from '@/domain/records/shifts'

/** The shifts without those in concept who have been deleted: they fill no place, and show nowhere to be taken off. */
export function useExistingConcepts(shifts: Shift[]): Shift[] {
  const conceptIds = uniq(shifts.flatMap(({ worker_ids_in_concept }) => worker_ids_in_concept ?? []))
  const workers = useSyncModels('workers', conceptIds)
  return useMemo(() => {
    const existing = new Set(workers.map(({ id }) => id))
    const hasDeleted = ({ worker_ids_in_concept }: Shift) =>
      worker_ids_in_concept?.some((id) => !existing.has(id))
    const withoutDeleted = (shift: Shift) =>
      joinFields(shift, {
        worker_ids_in_concept: shift.worker_ids_in_concept?.filter((id) => existing.has(id)),
      })
    // the same list stays the same one, so that the boards are at rest
    return shifts.some(hasDeleted)
      ? shifts.map((shift) => (hasDeleted(shift) ? withoutDeleted(shift) : shift))
      : shifts
  }, [shifts, workers])
}
