/*
 * Lists all workers whom the client may know of in a full-page table, each row leading to that
 * worker's page.
 */
import { clientRoutes } from '@/core/routes/clientRoutes'
import { Page } from '@/shell/page/Page'
import { ClientWorkersTable } from './ClientWorkersTable'

export const ClientAllWorkersPage = () => (
  <Page type="Table">
    <ClientWorkersTable linkTo={({ id }) => clientRoutes.workers.show(id)} />
  </Page>
)
