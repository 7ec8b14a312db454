import { FeesList } from '@/blocks/fees/FeesList'
import { useI18n } from '@/core/i18n/useI18n'
import type { Fee } from '@/domain/records/finance'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { SelectionFieldSync } from '@/shell/dataviews/selection/SelectionFieldSync'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import type { InvoiceTarget } from './invoiceable'

interface InvoiceBatchFeesSelectionProps {
  /** Of the field that holds the ids of the selected fees. */
  name: string
  fees: readonly Fee[]
  payable_by: InvoiceTarget['payable_by']
  /** Before someone adds a fee; the same function on each render. */
  onCreate: () => void
  isFetching: boolean
  refetch: () => unknown
}

const hiddenColumns = ['invoice.invoice_number']
/** Beside the checkbox and the actions a phone has no room for one. */
const withoutIcon = { itemIcon: undefined }

/** The fees that a batch invoices. */
export function InvoiceBatchFeesSelection({
  name,
  fees,
  payable_by,
  onCreate,
  ...query
}: InvoiceBatchFeesSelectionProps) {
  const { t } = useI18n('components.invoices.create-batch-form')
  return (
    <SelectionProvider allowedKeys={fees.map(({ id }) => id)}>
      <SelectionFieldSync name={name} />
      <DataProvider records={fees} disableFilters {...query}>
        {/* also without fees: someone may be adding one while a colleague invoices the others */}
        <FeesList
          inline
          emptyMessage={t('no-fees')}
          isForWorkers={payable_by === 'Worker'}
          hideAttributes={hiddenColumns}
          onCreate={onCreate}
          list={withoutIcon}
        />
      </DataProvider>
    </SelectionProvider>
  )
}
