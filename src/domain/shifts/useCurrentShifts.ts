import { useMemo } from 'react'
import { useSyncModels } from '@/core/store/readers'
import type { Shift } from '@/domain/records/shifts'

const isLater = (one: Shift, other: Shift) => (one.updated_at ?? '') > (other.updated_at ?? '')

/** Shifts that were read a while ago, with what the store has heard of them since. */
export function useCurrentShifts(shifts: readonly Shift[]): readonly Shift[] {
  const stored = useSyncModels(
    'shifts',
    shifts.map(({ id }) => id),
  )
  return useMemo(() => {
    const byId = new Map(stored.map((shift) => [shift.id, shift]))
    return shifts.map((shift) => {
      const latest = byId.get(shift.id)
      return latest && isLater(latest, shift) ? latest : shift
    })
  }, [shifts, stored])
}
