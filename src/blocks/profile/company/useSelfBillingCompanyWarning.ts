import { useBookedOrDeclaredShifts } from '@/domain/shifts/useShifts'
import { useCurrentWorker } from '@/domain/workers/currentWorker'
import { hasSelfBillingCompanyDetails } from './companyDetails'

/** Whether the signed-in worker works on invoices that the agency can't draw up yet. */
export function useSelfBillingCompanyWarning(): boolean {
  const worker = useCurrentWorker()
  const needsDetails = useBookedOrDeclaredShifts().some(
    ({ worker_id, payout_method: method }) =>
      worker_id === worker?.id &&
      method?.adapter === 'SelfBilling' &&
      method.public_adapter_settings?.allow_opt_out === false,
  )
  return needsDetails && worker !== undefined && !hasSelfBillingCompanyDetails(worker)
}
