import { useMemo } from 'react'
import { useSyncResource } from '@/core/store/readers'
import type { PayoutFee } from '@/domain/records/paymentMethods'
import type { Worker } from '@/domain/records/people'

/** What the agency's payout methods say of self-billing; nothing more while there is none. */
interface SelfBillingSummary {
  /** Whether the agency draws up its workers' invoices for them. */
  isEnabled: boolean
  /** Workers may do without. */
  isOptIn?: boolean
  /** Workers may choose so themselves. */
  workerCanOptInOrOut?: boolean
  fees?: PayoutFee[]
  clientReceivesWorkerInvoices?: boolean
}

/** Whether the agency draws up a worker's invoices: by the worker's own choice, or because it does for everybody. */
export function useIsSelfBilled(worker: Pick<Worker, 'self_billing_is_enabled'> | null | undefined): boolean {
  const { isEnabled, isOptIn } = useSelfBillingSettings()
  return Boolean(worker?.self_billing_is_enabled) || (isEnabled && !isOptIn)
}

export function useSelfBillingSettings(): SelfBillingSummary {
  const payoutMethods = useSyncResource('payoutMethods')
  return useMemo(() => {
    const methods = payoutMethods.filter(({ adapter }) => adapter === 'SelfBilling')
    if (!methods.length) return { isEnabled: false }
    return {
      isEnabled: true,
      isOptIn: methods.some((method) => method.public_adapter_settings?.allow_opt_out),
      workerCanOptInOrOut: methods.some((method) => method.public_adapter_settings?.allow_opt_in_by_worker),
      // the routes of all apps are built on this: it does without the fees of a method that never had any
      fees: methods
        .flatMap(({ payout_fees }) => payout_fees ?? [])
        .filter(({ fee_category }) => fee_category === 'SelfBilling'),
      clientReceivesWorkerInvoices: methods.some(({ tenant_is_cashier }) => !tenant_is_cashier),
    }
  }, [payoutMethods])
}
