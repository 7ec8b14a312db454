/*
 * Lists invoices in a table with quick filters, newest invoice date first, and links a row to the
 * invoice's own page. The filter provider surrounds the resource view, and both surround the page,
 * so the filters and the table work on the same data.
 */
import { InvoicesTable } from '@/blocks/invoices/InvoicesTable'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { ApiResourceViewProvider } from '@/shell/dataviews/ApiResourceViewProvider'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { QuickFilters } from '@/shell/dataviews/quickFilters/QuickFilters'
import { Page } from '@/shell/page/Page'

export const InvoicesIndexPage = () => (
  <FilterProvider type="Invoice">
    <ApiResourceViewProvider
      uri="/resources/invoices"
      options={{ include: ['payableBy'] }}
      defaultSortBy={{ attribute: 'invoice_date', direction: 'desc' }}
    >
      <Page type="Table">
        <QuickFilters />
        <InvoicesTable linkTo={({ id }) => staffRoutes.administration.invoices.show(id)} />
      </Page>
    </ApiResourceViewProvider>
  </FilterProvider>
)
