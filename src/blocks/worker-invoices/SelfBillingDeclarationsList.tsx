/*
 * Narrows each declaration to the components payable to the worker, turns the result into table
 * rows and adds columns for hours, salary and other amounts. The table shows only part of those
 * rows, while the notice below it gets all declarations, so that selected work still counts when
 * it is filtered out of sight. The notice reads the selection itself, so nothing about it passes
 * through here.
 */
import { useMemo } from 'react'
import { formatHours } from '@/core/dates/format'
import { useI18n } from '@/core/i18n/useI18n'
import { useColumns } from '@/domain/cells/useColumns'
import type { Declaration } from '@/domain/records/shifts'
import type { Money } from '@/domain/records/values'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { AmountUnlessZero, DeclarationRowsTable } from '../declarations/invoiced/DeclarationRowsTable'
import { type DeclarationRow, useDeclarationRows } from '../declarations/invoiced/useDeclarationRows'
import { SelfBillingMatchNotice } from './SelfBillingMatchNotice'

interface SelfBillingDeclarationsListProps {
  declarations: readonly Declaration[]
  /** Of those, which stand in the table; what is selected counts also when it doesn't show. */
  isShown?: (declaration: Declaration) => boolean
  /** Without VAT. */
  invoiceAmount?: Money | null
}

/** What a worker gets for each declaration, and whether the selected ones come to the invoice's amount. */
export function SelfBillingDeclarationsList({
  declarations,
  isShown,
  invoiceAmount,
}: SelfBillingDeclarationsListProps) {
  const { t, word, attr } = useI18n('modules.self-billing.upload')
  // The declarations are copied rather than changed, since the notice gets the originals.
  // Memoizing keeps the same list between renders until the declarations change.
  const ofWorker = useMemo(
    () =>
      declarations.map((declaration) => ({
        ...declaration,
        components: declaration.components.filter(({ payable_to_worker }) => payable_to_worker),
      })),
    [declarations],
  )
  const rows = useDeclarationRows(ofWorker)
  // The other amount is a sum, so it needs a key of its own. In the list it is hidden when the sum
  // is 0.
  const attributes = useColumns<DataViewAttribute<DeclarationRow>>(
    () => [
      {
        accessor: 'display.hours',
        header: attr('number_of_hours'),
        listRole: 'meta',
        fixedWidth: 110,
        list: { icon: 'clock' },
        render: ({ row }) => word('x-hours', { hours: formatHours(row.display.hours) }),
      },
      {
        accessor: 'display.salary_amount',
        header: t('salary-amount'),
        dataType: 'currency',
        listRole: 'meta',
        table: { fixedWidth: 140 },
      },
      {
        // of what the worker gets nothing is the agency's
        accessor: ({ display }) => display.mediation_amount + display.other_amount,
        key: 'other',
        header: t('other-amount'),
        isNumber: true,
        listRole: 'meta',
        fixedWidth: 140,
        render: AmountUnlessZero,
        list: { hidden: ({ display }) => !(display.mediation_amount + display.other_amount) },
      },
    ],
    [t, word, attr],
  )
  // Rows whose shift has no location are left out, whatever isShown says. An invoice amount of
  // null or 0 gives no notice, as there is nothing to compare with yet.
  return (
    <>
      <DeclarationRowsTable
        rows={rows.filter((row) => row.shift.location && (!isShown || isShown(row)))}
        attributes={attributes}
      />
      {Boolean(invoiceAmount) && (
        <SelfBillingMatchNotice declarations={declarations} invoiceAmount={invoiceAmount ?? 0} />
      )}
    </>
  )
}
