/*
 * Lists the figures of one batch, counting the invoices from the lists that came with the record
 * and not from a stored number.
 */
import { useLocale } from '@/core/i18n/locale'
import { formatPersonName } from '@/core/titles/personName'
import { PropertyGrid } from '@/domain/display/properties/PropertyGrid'
import type { BankTransactionBatch } from '@/domain/records/finance'
import { modelIcons } from '@/ui/icons/modelIcons'
import { formatCurrency } from '@/ui/money'

/** What a batch of bank transactions holds, and who made it. */
export function BankTransactionBatchProperties({ batch }: { batch: BankTransactionBatch }) {
  const { formatDateTime } = useLocale()
  // A batch that was read without these relations shows 0, so the caller has to load them for the
  // counts to be right.
  const { worker_invoices = [], invoices = [], created_by_user: creator } = batch
  // The last entry is there only when the creator is known.
  return (
    <PropertyGrid
      properties={[
        {
          key: 'number_of_worker_invoices',
          value: String(worker_invoices.length),
          ...modelIcons.workerInvoice,
        },
        { key: 'number_of_invoices', value: String(invoices.length), ...modelIcons.invoice },
        { key: 'total_amount', value: formatCurrency(batch.total_amount), icon: 'euro' },
        { key: 'created_at', value: formatDateTime(batch.created_at), icon: 'calendar-day' },
        creator && { key: 'created_by_user_id', value: formatPersonName(creator), avatar: creator },
      ]}
    />
  )
}
