import { useOptionalSyncResource } from '@/core/store/readers'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { isBookedShift } from '@/domain/shifts/rules'
import { useStoredShifts } from '@/domain/shifts/useStoredShifts'
import { useIsSelfEmployed } from './selfEmployed'

/** Whether someone invoices their work: also an employee who has some that is paid as a self-employed person's. */
export function useHasWorkToInvoice(worker: Worker | null | undefined): boolean {
  const isSelfEmployed = useIsSelfEmployed(worker)
  const methods = useOptionalSyncResource('payoutMethods')
  const shifts = useStoredShifts()
  const isOwnWork = (shift: Shift) =>
    shift.worker_id === worker?.id &&
    isBookedShift(shift) &&
    methods.some(
      ({ id, labor_relation }) => id === shift.payout_method_id && labor_relation === 'SelfEmployed',
    )
  return isSelfEmployed || (worker != null && shifts.some(isOwnWork))
}
