/*
 * Shows the declarations on a worker invoice in a full-width card. They are read by the id of the
 * invoice, together with their shifts and components, and passed to the list along with the total
 * amount of the invoice.
 */
import { SelfBillingDeclarationsList } from '@/blocks/worker-invoices/SelfBillingDeclarationsList'
import { useApiQuery } from '@/core/actions/useApiQuery'
import { filterFromObject } from '@/core/filter/query'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { WorkerInvoice } from '@/domain/records/finance'
import type { Declaration } from '@/domain/records/shifts'
import { ReadFailure } from '@/shell/dataviews/ReadFailure'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'

export function WorkerInvoiceDeclarationsCard({ invoice }: { invoice: WorkerInvoice }) {
  const word = useBundleTranslator('words')
  // The card has no paging, so a single request asks for up to 10,000 declarations.
  const { records, isFetching, error, refetch } = useApiQuery<Declaration>('/resources/declarations', {
    filter: filterFromObject({ worker_invoice_id: invoice.id }),
    include: ['shift', 'components'],
    pageSize: 10_000,
  })
  // Records go first: once they are there, a new fetch shows in isLoading while the list stays.
  // Without them it is the loader during a fetch, and otherwise the failure with a retry.
  return (
    <DashboardGridItem
      unpadded
      size="fullWidth"
      icon={modelIcons.declaration.icon}
      title={word('declarations')}
      isLoading={isFetching}
    >
      {records ? (
        <SelfBillingDeclarationsList declarations={records} invoiceAmount={invoice.total_amount} />
      ) : isFetching ? (
        <BlockLoader />
      ) : (
        <ReadFailure error={error} onRetry={refetch} margin={3} />
      )}
    </DashboardGridItem>
  )
}
