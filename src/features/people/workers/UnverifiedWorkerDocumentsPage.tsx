import { ModelDocumentsTable } from '@/blocks/documents/ModelDocumentsTable'
import { Page } from '@/shell/page/Page'

/** What workers have sent in and staff have yet to look at. */
export const UnverifiedWorkerDocumentsPage = () => (
  <Page type="Table">
    <ModelDocumentsTable unverified modelType="Worker" showModel />
  </Page>
)
