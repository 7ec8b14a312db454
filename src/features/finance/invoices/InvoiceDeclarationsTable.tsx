/*
 * Turns the components of an invoice back into declarations and lists them with their amounts.
 * Components are grouped by declaration, the groups become rows through a shared hook, and the
 * columns defined here decide which amounts are shown and totalled.
 */
import { groupBy } from 'es-toolkit'
import { useMemo } from 'react'
import { AmountUnlessZero, DeclarationRowsTable } from '@/blocks/declarations/invoiced/DeclarationRowsTable'
import { type DeclarationRow, useDeclarationRows } from '@/blocks/declarations/invoiced/useDeclarationRows'
import { useI18n } from '@/core/i18n/useI18n'
import { useColumns } from '@/domain/cells/useColumns'
import type { DeclarationComponent } from '@/domain/records/shifts'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'

interface InvoiceDeclarationsTableProps {
  /** What was invoiced, with its declarations and their shifts. */
  components: readonly DeclarationComponent[]
}

/** What an invoice asks for each declaration. */
export function InvoiceDeclarationsTable({ components }: InvoiceDeclarationsTableProps) {
  const { t } = useI18n('modules.invoices.declarations')
  // Memoized on the components, so that the row hook gets the same array until the invoice's lines
  // change.
  const declarations = useMemo(
    () =>
      Object.values(groupBy(components, ({ declaration_id }) => declaration_id)).flatMap((invoiced) => {
        // Components in a group share a declaration id, so the first one can supply the
        // declaration for the group.
        const declaration = invoiced[0]?.declaration
        // The declaration's own components make way for the invoiced ones, so a declaration with
        // three lines of which two are on this invoice counts for two. A group without a loaded
        // declaration yields no row.
        return declaration ? { ...declaration, components: invoiced } : []
      }),
    [components],
  )
  const attributes = useColumns<DataViewAttribute<DeclarationRow>>(() => {
    // Spread first in the amount columns, so that a column can still override what they share.
    const amount = { listRole: 'meta', totals: true, fixedWidth: 140 } as const
    return [
      { accessor: 'worker_id', dataType: 'workerId', listRole: 'title' },
      { ...amount, accessor: 'display.salary_amount', header: t('salary-amount'), dataType: 'currency' },
      {
        ...amount,
        accessor: 'display.mediation_amount',
        header: t('mediation-amount'),
        dataType: 'currency',
      },
      {
        ...amount,
        accessor: 'display.other_amount',
        header: t('other-amount'),
        isNumber: true,
        render: AmountUnlessZero,
        list: { hidden: ({ display }) => !display.other_amount },
      },
    ]
  }, [t])
  return (
    <DeclarationRowsTable
      rows={useDeclarationRows(declarations)}
      attributes={attributes}
      table={{ showTotals: true }}
    />
  )
}
