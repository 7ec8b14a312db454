import { useSyncResource } from '@/core/store/readers'

/** Whether the agency draws up its workers' invoices for them. */
export const useOffersSelfBilling = (): boolean =>
  useSyncResource('payoutMethods').some(({ adapter }) => adapter === 'SelfBilling')

/** Whether workers get invoices from the agency. */
export const useWorkersReceiveInvoices = (): boolean =>
  useSyncResource('invoiceMethods').some(({ adapter }) => adapter === 'Dovrania')
