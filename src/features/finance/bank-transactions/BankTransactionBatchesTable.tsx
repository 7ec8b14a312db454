/*
 * Describes the columns of the batches and hands them to a data view, which gets its records from
 * the provider around it. Where the view is a list, `listRole` tells which values serve as title
 * and which as details.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import { BankTransactionBatchType } from '@/domain/finance/enums'
import type { BankTransactionBatch } from '@/domain/records/finance'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { toIconName } from '@/ui/icons/toIconName'

export function BankTransactionBatchesTable() {
  // The columns depend on nothing from the render, hence the empty list; a value used in them
  // later belongs in it.
  const attributes = useColumns<DataViewAttribute<BankTransactionBatch>>(
    () => [
      { accessor: 'id', listRole: 'title', table: { fixedWidth: 70 } },
      { accessor: 'type', dataType: BankTransactionBatchType },
      { accessor: 'number_of_worker_invoices', table: { fixedWidth: 150 } },
      { accessor: 'number_of_invoices', table: { fixedWidth: 150 } },
      { accessor: 'total_amount', dataType: 'currency', listRole: 'meta' },
      { accessor: 'created_at', dataType: 'dateTime', listRole: 'title' },
      { accessor: 'created_by_user_id', dataType: 'userId', listRole: 'meta' },
    ],
    [],
  )
  // The icon is looked up by type, so a new type needs an entry in the enum.
  return (
    <DataView<BankTransactionBatch>
      attributes={attributes}
      linkTo={({ id }) => staffRoutes.administration.bankTransactionBatches.show(id)}
      list={{ itemIcon: ({ type }) => toIconName(BankTransactionBatchType.enum[type].icon) }}
    />
  )
}
