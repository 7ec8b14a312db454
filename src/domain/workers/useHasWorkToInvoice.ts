import { atom } from 'jotai'
import { useSyncContext } from '@/core/store/context'
import { useOptionalSyncResource } from '@/core/store/readers'
import { useStoreValue } from '@/core/store/storeValue'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { isBookedShift } from '@/domain/shifts/rules'
import { useIsSelfEmployed } from './selfEmployed'

const noShifts = atom<Shift[]>([])

/** Whether someone invoices their work: also an employee who has some that is paid as a self-employed person's. */
export function useHasWorkToInvoice(worker: Worker | null | undefined): boolean {
  const isSelfEmployed = useIsSelfEmployed(worker)
  const methods = useOptionalSyncResource('payoutMethods')
  // as stored: staff have those of all workers, whose relations would hold up the page
  const shifts = useStoreValue(useSyncContext()?.resources.shifts?.state.all ?? noShifts)
  const isOwnWork = (shift: Shift) =>
    shift.worker_id === worker?.id &&
    isBookedShift(shift) &&
    methods.some(
      ({ id, labor_relation }) => id === shift.payout_method_id && labor_relation === 'SelfEmployed',
    )
  return isSelfEmployed || (worker != null && shifts.some(isOwnWork))
}
