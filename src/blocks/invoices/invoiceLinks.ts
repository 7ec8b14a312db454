import { useAuthContext } from '@/core/auth/context'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { type RecordOrId, toRecordId } from '@/core/routes/resourceUri'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { workerAppRoutes } from '@/core/routes/workerRoutes'

type InvoiceLink = (invoice: RecordOrId) => string | undefined

/** Where the user finds an invoice to a client: clients have one page for all of theirs. */
export function useClientInvoiceLink(): InvoiceLink {
  const userType = useAuthContext()?.user?.type
  if (userType === 'Staff') return (invoice) => staffRoutes.administration.invoices.show(toRecordId(invoice))
  return () => (userType === 'Client' ? clientRoutes.administration.invoices.index : undefined)
}

/** Where the user finds an invoice of a worker: workers have one page for all of theirs. */
export function useWorkerInvoiceLink(): InvoiceLink {
  const userType = useAuthContext()?.user?.type
  if (userType === 'Staff') {
    return (invoice) => staffRoutes.administration.workerInvoices.show(toRecordId(invoice))
  }
  return () => (userType === 'Worker' ? workerAppRoutes.administration.invoices.index : undefined)
}
