/*
 * Derives from the invoice methods and cost components who is invoiced; the client's flag can't be
 * true without the worker's.
 */
import { useSyncResource } from '@/core/store/readers'

/** Who gets invoices from the agency. */
export function useInvoiceRecipients() {
  const workerReceivesInvoices = useSyncResource('invoiceMethods').some(
    ({ adapter }) => adapter === 'Dovrania',
  )
  // Read before the flags are combined: behind the `&&` this hook would be skipped in some
  // renders, which React doesn't allow.
  const clientPays = useSyncResource('costComponents').some(({ payable_by }) => payable_by === 'Client')
  return { workerReceivesInvoices, clientReceivesInvoices: workerReceivesInvoices && clientPays }
}
