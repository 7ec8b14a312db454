import { atom } from 'jotai'
import { useSyncContext } from '@/core/store/context'
import { useStoreValue } from '@/core/store/storeValue'
import type { Shift } from '@/domain/records/shifts'

const noShifts = atom<Shift[]>([])

/** The shifts as stored: staff have those of all workers, whose relations would hold up the page. */
export function useStoredShifts(isAsked = true): Shift[] {
  const shifts = useSyncContext()?.resources.shifts?.state.all
  return useStoreValue((isAsked && shifts) || noShifts)
}
