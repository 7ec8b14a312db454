/*
 * Defines the columns for worker invoices and hands them to the general data view, together with a
 * download action. The caller decides through the view's props which invoices there are and may
 * adjust the table and list settings, but not the columns. Each column also says how it behaves in
 * the list layout, where some cells are rendered differently or left out.
 */
import type { ComponentProps } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useColumns } from '@/domain/cells/useColumns'
import { BooleanCell } from '@/domain/cells/valueCells'
import { PayableBy } from '@/domain/finance/enums'
import type { WorkerInvoice } from '@/domain/records/finance'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { modelIcons } from '@/ui/icons/modelIcons'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { useDownloadAction } from '../invoices/useDownloadAction'
import { IbanDisplay } from '../workers/IbanDisplay'
import { WorkerInvoiceTypeTag } from './WorkerInvoiceTypeTag'

/** The worker invoices around it, with the accounts that they are paid to. */
export function WorkerInvoicesTable(
  view: Omit<ComponentProps<typeof DataView<WorkerInvoice>>, 'attributes'>,
) {
  const { word, attr } = useI18n()
  const attributes = useColumns<DataViewAttribute<WorkerInvoice>>(
    () => [
      { key: 'worker', accessor: 'worker_id', dataType: 'workerId', listRole: 'title' },
      {
        accessor: 'worker.iban',
        fixedWidth: 250,
        // The account is only shown and copied here, so the mark for a valid or invalid IBAN is
        // turned off. An invoice without a loaded worker shows an empty value.
        render: ({ row: { worker } }) => (
          <IbanDisplay
            value={worker?.iban}
            accountHolder={worker?.iban_account_holder}
            validate={false}
            showCopyButton
          />
        ),
      },
      {
        key: 'type',
        header: attr('type'),
        listRole: 'meta',
        fixedWidth: 160,
        // The cell needs the whole row, because the type follows from two flags and not from one
        // field.
        render: ({ row }) => <WorkerInvoiceTypeTag invoice={row} />,
        list: { header: false },
      },
      {
        accessor: 'invoice_number',
        listRole: 'title',
        fixedWidth: 180,
        render: ({ row }) => <strong>{row.invoice_number}</strong>,
      },
      {
        accessor: 'invoice_date',
        dataType: 'date',
        listRole: 'label',
        table: { fixedWidth: 140 },
        list: { icon: 'calendar' },
      },
      { accessor: 'payable_by', dataType: PayableBy, listRole: 'meta', table: { fixedWidth: 120 } },
      {
        accessor: 'total_amount',
        dataType: 'currency',
        listRole: 'meta',
        totals: true,
        table: { fixedWidth: 120 },
      },
      {
        accessor: 'total_amount_including_vat',
        header: word('including-vat'),
        dataType: 'currency',
        listRole: 'meta',
        totals: true,
        table: { fixedWidth: 120 },
        list: {
          // In the list the amount carries the words itself, to tell it from the total without
          // VAT.
          render: ({ row }) => `${formatCurrency(row.total_amount_including_vat)} ${word('including-vat')}`,
        },
      },
      {
        accessor: 'paid_at',
        header: word('paid'),
        dataType: 'boolean',
        listRole: 'meta',
        // nothing is paid on an example
        table: {
          fixedWidth: 110,
          // A pro forma invoice gets an empty value instead of a "no", which would suggest that
          // payment is still due. In the list the attribute is hidden for it altogether.
          render: ({ row }) =>
            row.is_pro_forma_invoice ? <EmptyValue /> : <BooleanCell value={row.paid_at} />,
        },
        list: { hidden: ({ is_pro_forma_invoice }) => is_pro_forma_invoice },
      },
    ],
    [word, attr],
  )
  // The order of the spreads matters. Attributes and actions come after the view and so replace
  // any that it brings, whereas the view's own table and list settings come last in their objects
  // and win over the defaults, such as the single action per row.
  return (
    <DataView<WorkerInvoice>
      {...view}
      attributes={attributes}
      actions={useDownloadAction()}
      table={{ maxActions: 1, ...view.table }}
      list={{ itemIcon: modelIcons.workerInvoice.icon, ...view.list }}
    />
  )
}
