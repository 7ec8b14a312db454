import { WorkerInvoicesTable } from '@/blocks/worker-invoices/WorkerInvoicesTable'
import { filterFromObject } from '@/core/filter/query'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { ApiResourceViewProvider } from '@/shell/dataviews/ApiResourceViewProvider'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { QuickFilters } from '@/shell/dataviews/quickFilters/QuickFilters'
import { Page } from '@/shell/page/Page'

/** What the agency pays its self-employed workers. */
export const WorkerInvoicesIndexPage = () => (
  <FilterProvider type="WorkerInvoice">
    <ApiResourceViewProvider
      uri="/resources/worker_invoices"
      options={{ include: ['worker.user', 'client'] }}
      baseFilter={filterFromObject({ payable_by: 'Tenant' })}
      defaultSortBy={{ attribute: 'invoice_date', direction: 'desc' }}
    >
      <Page type="Table">
        <QuickFilters />
        <WorkerInvoicesTable
          hideAttributes={['worker.iban', 'payable_by']}
          linkTo={({ id }) => staffRoutes.administration.workerInvoices.show(id)}
        />
      </Page>
    </ApiResourceViewProvider>
  </FilterProvider>
)
