import { PayableByLink } from '@/blocks/invoices/PayableByLink'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { labelled } from '@/core/text/labelled'
import { LocationLabel } from '@/domain/labels/LocationLabel'
import type { Invoice } from '@/domain/records/finance'
import { KeyValueList } from '@/ui/lists/KeyValueList'
import { formatCurrency } from '@/ui/money'
import { useFileStatusRow } from './useFileStatusRow'

export function InvoiceDetails({ invoice }: { invoice: Invoice }) {
  const { word } = useI18n()
  const { formatDate, formatDateTime } = useLocale()
  const location = useSyncModel('locations', invoice.location_id)
  const fileStatus = useFileStatusRow(invoice)
  const { payable_by, payable_by_type, payable_by_id, created_at } = invoice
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
        {
          key: 'total_amount',
          title: `${formatCurrency(invoice.total_amount)} ${word('excluding-vat')}`,
          meta: [
            { key: 'vat', label: labelled(word('vat'), formatCurrency(invoice.vat_amount)) },
            {
              key: 'including-vat',
              label: labelled(word('including-vat'), formatCurrency(invoice.total_amount_including_vat)),
            },
          ],
        },
        created_at && { key: 'created_at', title: formatDateTime(created_at) },
        fileStatus,
      ]}
    />
  )
}
