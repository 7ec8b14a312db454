import type { Worker } from '@/domain/records/people'
import { useBookedOrDeclaredShifts } from '@/domain/shifts/useShifts'
import { useIsSelfEmployed } from './selfEmployed'

/** Whether someone invoices their work: also an employee who has some that is paid as a self-employed person's. */
export function useHasWorkToInvoice(worker: Worker | null | undefined): boolean {
  const isSelfEmployed = useIsSelfEmployed(worker)
  const hasOwnWork = useBookedOrDeclaredShifts().some(
    ({ worker_id, payout_method }) =>
      worker_id === worker?.id && payout_method?.labor_relation === 'SelfEmployed',
  )
  return isSelfEmployed || hasOwnWork
}
