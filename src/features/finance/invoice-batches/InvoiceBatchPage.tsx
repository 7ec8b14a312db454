/*
 * Shows one invoice batch with its method, totals and invoices, and lets staff process it again.
 * The batch from the route is only the start: a live copy follows it, and everything on the page
 * reads that copy. The invoices are a live collection of their own, which is read again once the
 * batch completes. `BatchPage` does the layout; this page supplies what is particular to invoices.
 */
import { ClientInvoicesList } from '@/blocks/invoices/ClientInvoicesList'
import { useServerAction } from '@/core/actions/useServerAction'
import { filterFromObject } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useLiveCollection } from '@/core/live/useLiveCollection'
import { useLiveModel } from '@/core/live/useLiveModel'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel } from '@/core/store/readers'
import { InvoiceAdapter } from '@/domain/enums/adapters'
import { InvoiceBatchStatus, PayableBy } from '@/domain/finance/enums'
import { isBatchUnderway } from '@/domain/finance/underway'
import type { Invoice, InvoiceBatch } from '@/domain/records/finance'
import { toIconName } from '@/ui/icons/toIconName'
import type { KeyValueItem } from '@/ui/lists/KeyValueList'
import { BatchPage } from '../declared-selection/BatchPage'

const texts = 'staff.invoice-batch.index'

/** A batch of invoices while they are being made, and once they are. */
export function InvoiceBatchPage({ invoiceBatch }: { invoiceBatch: InvoiceBatch }) {
  const { t } = useI18n(texts)
  const { id } = invoiceBatch
  // Use `batch` and not the prop from here on: the prop keeps the status with which the page was
  // opened.
  const batch = useLiveModel(
    invoiceBatch,
    'InvoiceBatch',
    `/resources/invoice_batches/${id}`,
    isBatchUnderway,
  )
  // The page size is far above the usual, since the list is shown as a whole; beyond 5000 invoices
  // the rest isn't in this answer.
  const invoices = useLiveCollection<Invoice>('Invoice', {
    filter: filterFromObject({ invoice_batch_id: id }),
    include: ['payableBy'],
    pageSize: 5000,
  })
  // Stays on this page and reads it again, because the same batch is processed and no new one is
  // made.
  const process = useServerAction({
    action: 'process_invoice_batch',
    // of one that went well only the report is made anew
    toastMessage: t(batch.status === 'Failed' ? 'retried' : 'regenerated'),
    redirectTo: null,
    refetch: true,
  })
  // `useMethodRow` is a hook although it is called among the props; it has to stay unconditional
  // here.
  return (
    <BatchPage
      batch={batch}
      texts={texts}
      statuses={InvoiceBatchStatus}
      method={useMethodRow(batch)}
      numberOfFees={batch.number_of_fees}
      vatAmount={batch.total_vat_amount}
      regeneratesFailed
      onRetry={() => process({ invoice_batch_id: id, force: true })}
      onCompleted={invoices.refetch}
      invoices={invoices.records}
      error={invoices.error}
      renderInvoices={(list) => <ClientInvoicesList {...list} invoices={invoices.records} />}
    />
  )
}

function useMethodRow({ invoice_method_id, payable_by }: InvoiceBatch): KeyValueItem {
  const translateEnum = useTranslateEnum()
  // The method may be absent from the store. Then the row has no title and no adapter, but the
  // payer and the link remain, as both come from the batch itself.
  const method = useSyncModel('invoiceMethods', invoice_method_id)
  // Stays undefined without a method, which drops the adapter from `meta` below instead of failing
  // on the lookup.
  const adapter = method && InvoiceAdapter.enum[method.adapter]
  const payer = PayableBy.enum[payable_by]
  return {
    key: 'invoice_method_id',
    title: method?.title,
    linkTo: staffRoutes.settings('invoiceMethods').edit(invoice_method_id),
    meta: [
      adapter && {
        key: 'adapter',
        icon: toIconName(adapter.icon),
        color: adapter.color,
        label: translateEnum(InvoiceAdapter, method.adapter),
      },
      { key: 'payer', icon: toIconName(payer.icon), label: translateEnum(PayableBy, payable_by) },
    ],
  }
}
