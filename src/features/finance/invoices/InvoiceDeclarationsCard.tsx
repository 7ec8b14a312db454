/*
 * Shows the declared work on one invoice as a full-width card. It reads the invoice's components,
 * hands them to the table that groups them by declaration, and shows a loader or a retry notice as
 * long as there are no records.
 */
import { uniqBy } from 'es-toolkit'
import { useApiQuery } from '@/core/actions/useApiQuery'
import { filterFromObject } from '@/core/filter/query'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { Invoice } from '@/domain/records/finance'
import type { DeclarationComponent } from '@/domain/records/shifts'
import { ReadFailure } from '@/shell/dataviews/ReadFailure'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { InvoiceDeclarationsTable } from './InvoiceDeclarationsTable'

export function InvoiceDeclarationsCard({ invoice }: { invoice: Invoice }) {
  const word = useBundleTranslator('words')
  // The table needs the declaration and its shift on the components, hence the include. One page
  // of at most 10,000 lines is read, and the count and totals cover just that page.
  const { records, isFetching, error, refetch } = useApiQuery<DeclarationComponent>(
    '/resources/declaration_components',
    {
      filter: filterFromObject({ invoice_id: invoice.id }),
      include: ['declaration.shift'],
      pageSize: 10_000,
    },
  )
  // The count is of declarations, not lines: three components of which two share a declaration
  // give 2. Records come first in the choice below, so a table that has data stays up during a
  // refetch.
  return (
    <DashboardGridItem
      unpadded
      size="fullWidth"
      icon={modelIcons.declaration.icon}
      title={word('declarations')}
      count={records && uniqBy(records, ({ declaration_id }) => declaration_id).length}
      isLoading={isFetching}
    >
      {records ? (
        <InvoiceDeclarationsTable components={records} />
      ) : isFetching ? (
        <BlockLoader />
      ) : (
        <ReadFailure error={error} onRetry={refetch} margin={3} />
      )}
    </DashboardGridItem>
  )
}
