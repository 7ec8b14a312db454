/*
 * Wires the message log together: the filter provider surrounds the resource provider, and the
 * filters and the table inside work on the messages these supply, newest first unless sorted
 * otherwise.
 */
import { ApiResourceViewProvider } from '@/shell/dataviews/ApiResourceViewProvider'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { FiltersSidebar } from '@/shell/dataviews/filterEditors/FiltersSidebar'
import { QuickFilters } from '@/shell/dataviews/quickFilters/QuickFilters'
import { Page } from '@/shell/page/Page'
import { MessageLogTable } from './MessageLogTable'

/**
 * The table reads recipient and action_log from each row; without these includes their cells would
 * look empty.
 */
const options = { include: ['triggeredByUser', 'relatedModel', 'actionLog', 'configuration', 'recipient'] }

/** Every message that was sent to anyone. */
export const MessageLogPage = () => (
  <FilterProvider type="Message">
    <ApiResourceViewProvider
      uri="/resources/messages"
      options={options}
      defaultSortBy={{ attribute: 'created_at', direction: 'desc' }}
    >
      <Page type="Table">
        <QuickFilters />
        <MessageLogTable />
        <FiltersSidebar />
      </Page>
    </ApiResourceViewProvider>
  </FilterProvider>
)
