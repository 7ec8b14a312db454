import { difference } from 'es-toolkit'
import { useState } from 'react'
import { useThisMinute } from '@/core/dates/useToday'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'

/** The booked shifts that are over, of one worker or of all. */
export function useEndedShifts(worker?: Pick<Worker, 'id'>): Shift[] {
  const time = useThisMinute()
  const booked = useSyncFilteredModels('shifts', {
    status: 'Booked',
    ...(worker && { worker_id: worker.id }),
  })
  return booked.filter(({ ends_at }) => ends_at < time)
}

/**
 * Another number each time that a booked shift ends: there is more to declare then, and nobody tells of it. It stays
 * when shifts are declared.
 */
export function useShiftEnds(worker?: Pick<Worker, 'id'>): number {
  const ids = useEndedShifts(worker).map(({ id }) => id)
  const [ended, setEnded] = useState({ ids, count: 0 })
  if (difference(ids, ended.ids).length) setEnded({ ids, count: ended.count + 1 })
  return ended.count
}
