import { ExpiringDocumentsList } from '@/blocks/documents/expiring/ExpiringDocumentsList'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { Page } from '@/shell/page/Page'

/** Papers of workers that have to be renewed soon. */
export const ExpiringWorkerDocumentsPage = () => (
  <Page type="Table">
    <ExpiringDocumentsList worker linkTo={({ model_id }) => staffRoutes.workers.show(model_id).documents} />
  </Page>
)
