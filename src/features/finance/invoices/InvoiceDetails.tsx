/*
 * Lists the key facts of an invoice: number, dates, payer, location, amounts and the state of its
 * file. The rows for the amounts and the file come from their own hooks, and the rest is built
 * here from the invoice and the location in the local store.
 */
import { PayableByLink } from '@/blocks/invoices/PayableByLink'
import { useLocale } from '@/core/i18n/locale'
import { useSyncModel } from '@/core/store/readers'
import { LocationLabel } from '@/domain/labels/LocationLabel'
import type { Invoice } from '@/domain/records/finance'
import { KeyValueList } from '@/ui/lists/KeyValueList'
import { useFileStatusRow } from './useFileStatusRow'
import { useTotalAmountRow } from './useTotalAmountRow'

export function InvoiceDetails({ invoice }: { invoice: Invoice }) {
  const { formatDate, formatDateTime } = useLocale()
  // The location comes from the store and not from the invoice, so its row is there only once the
  // store has it.
  const location = useSyncModel('locations', invoice.location_id)
  const fileStatus = useFileStatusRow(invoice)
  const totalAmount = useTotalAmountRow(invoice)
  const { payable_by, payable_by_type, payable_by_id, created_at, paid_at } = invoice
  // The order of the array is the order of the rows. Where a value is missing, the && leaves a
  // falsy entry in the row's place instead of an item with an empty title.
  return (
    <KeyValueList
      items={[
        { key: 'invoice_number', title: invoice.invoice_number },
        { key: 'invoice_date', title: formatDate(invoice.invoice_date) },
        payable_by && {
          key: 'payable_by',
          title: <PayableByLink type={payable_by_type} id={payable_by_id} link />,
        },
        location && { key: 'location', title: <LocationLabel location={location} link /> },
        { key: 'due_date', title: formatDate(invoice.due_date) },
        totalAmount,
        created_at && { key: 'created_at', title: formatDateTime(created_at) },
        fileStatus,
        // what a worker owes may have been set off by a payment batch
        paid_at && { key: 'paid_at', title: formatDateTime(paid_at) },
      ]}
    />
  )
}
