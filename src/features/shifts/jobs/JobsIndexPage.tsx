/*
 * Lists jobs in a table page with filters, saved views and a button to add one. The providers are
 * nested around the page so that the list and the filter sidebar, which take no props, work on the
 * same view, filters and resource. Sorting starts at the title, ascending, and quick search covers
 * both titles.
 */
import { JobsList } from '@/blocks/jobs/JobsList'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { FiltersSidebar } from '@/shell/dataviews/filterEditors/FiltersSidebar'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { ViewsProvider } from '@/shell/views/ViewsProvider'

/** All jobs of the agency. */
export function JobsIndexPage() {
  const t = useBundleTranslator('staff.jobs')
  // The const assertion keeps the key and icon as literal types instead of plain strings.
  const addAction = {
    key: 'add',
    icon: 'plus-circle',
    label: t('add'),
    uri: staffRoutes.jobs.create(),
  } as const
  return (
    <ViewsProvider type="Job">
      <FilterProvider type="Job">
        <ResourceViewProvider
          resource="jobs"
          quickSearchAttributes={['title', 'internal_title']}
          defaultSortBy={{ attribute: 'title', direction: 'asc' }}
        >
          <Page type="Table" actions={[addAction]}>
            <JobsList />
            <FiltersSidebar />
          </Page>
        </ResourceViewProvider>
      </FilterProvider>
    </ViewsProvider>
  )
}
