/*
 * Defines the columns for client-side invoices once and hands them to DataView, which can show
 * them as a table or as a list; the table and list entries of a column adapt it to either form.
 * The caller's view props are spread before the columns and the download action, so those two are
 * fixed here. The table and list options are merged the other way round: the caller's values win
 * over the defaults, such as a maxActions of 1.
 */
import type { ComponentProps } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useColumns } from '@/domain/cells/useColumns'
import { getModelTypeFromClass } from '@/domain/documents/modelClass'
import { FileGenerationStatus } from '@/domain/enums/documents'
import type { Invoice } from '@/domain/records/finance'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ClientNames, WorkerNames } from '@/shell/dataviews/list/cardTexts'
import { modelIcons } from '@/ui/icons/modelIcons'
import { formatCurrency } from '@/ui/money'
import { PayableByLink } from './PayableByLink'
import { useDownloadAction } from './useDownloadAction'

/**
 * The payer is stored as a class name, such as "App\Models\Worker". Whatever doesn't resolve to
 * 'Worker' is treated as a client, the same split that PayableByLink makes.
 */
const isForWorker = ({ payable_by_type }: Invoice) => getModelTypeFromClass(payable_by_type) === 'Worker'

/** The invoices around it, to clients and to workers who have to pay something. */
export function InvoicesTable(view: Omit<ComponentProps<typeof DataView<Invoice>>, 'attributes'>) {
  const { t, word } = useI18n('modules.invoices')
  // The columns hold translated headers, so they are rebuilt when t or word changes.
  const attributes = useColumns<DataViewAttribute<Invoice>>(
    () => [
      {
        accessor: 'invoice_number',
        listRole: 'title',
        fixedWidth: 150,
        render: ({ row }) => <strong>{row.invoice_number}</strong>,
      },
      {
        accessor: 'invoice_date',
        dataType: 'date',
        listRole: 'label',
        table: { fixedWidth: 150 },
        list: { icon: 'calendar' },
      },
      {
        key: 'payable-by',
        header: t('payable-by'),
        listRole: 'meta',
        // The link prop is left out, so the label decides by its own default whether it leads
        // anywhere.
        render: ({ row }) => <PayableByLink type={row.payable_by_type} id={row.payable_by_id} />,
        table: { minWidth: 170 },
        list: {
          header: false,
          // The icon and the name below must choose by the same test, or a worker's name would
          // stand beside the icon of a client.
          icon: (invoice) => (isForWorker(invoice) ? modelIcons.worker : modelIcons.client).icon,
          render: ({ row }) =>
            isForWorker(row) ? (
              <WorkerNames value={row.payable_by_id} />
            ) : (
              <ClientNames value={row.payable_by_id} />
            ),
        },
      },
      {
        accessor: 'location_id',
        dataType: 'locationId',
        listRole: 'meta',
        table: { width: 1.5 },
        list: { hidden: ({ location_id }) => !location_id },
      },
      {
        accessor: 'total_amount',
        dataType: 'currency',
        totals: true,
        table: { fixedWidth: 130 },
      },
      {
        accessor: 'total_amount_including_vat',
        header: word('including-vat'),
        dataType: 'currency',
        listRole: 'meta',
        totals: true,
        table: { fixedWidth: 130 },
        list: {
          // The words follow the amount in a list, which tells it from the total without VAT in
          // the column before.
          render: ({ row }) => `${formatCurrency(row.total_amount_including_vat)} ${word('including-vat')}`,
        },
      },
      {
        accessor: 'file_status',
        dataType: FileGenerationStatus,
        listRole: 'meta',
        table: { fixedWidth: 110 },
      },
    ],
    [t, word],
  )
  return (
    <DataView<Invoice>
      {...view}
      attributes={attributes}
      actions={useDownloadAction()}
      table={{ maxActions: 1, ...view.table }}
      list={{ itemIcon: modelIcons.invoice.icon, ...view.list }}
    />
  )
}
