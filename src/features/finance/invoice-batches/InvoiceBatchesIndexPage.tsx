/*
 * Lists the invoice batches by handing the shared index page its resource, texts, routes, statuses
 * and method attribute, with fees switched on.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import { InvoiceBatchStatus } from '@/domain/finance/enums'
import { modelIcons } from '@/ui/icons/modelIcons'
import { BatchesIndexPage } from '../declared-selection/BatchesIndexPage'

export const InvoiceBatchesIndexPage = () => (
  <BatchesIndexPage
    resource="invoice_batches"
    texts="staff.invoice-batch.index"
    createIcon={modelIcons.invoiceBatch.icon}
    routes={staffRoutes.administration.invoices.batches}
    methodAttribute="invoice_method_id"
    statuses={InvoiceBatchStatus}
    hasFees
  />
)
