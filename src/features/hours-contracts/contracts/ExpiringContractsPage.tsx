/*
 * Wraps the table of expiring contracts in a table page and links each row to its contract.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import { Page } from '@/shell/page/Page'
import { ExpiringContractsTable } from './ExpiringContractsTable'

export const ExpiringContractsPage = () => (
  <Page type="Table">
    <ExpiringContractsTable linkTo={({ id }) => staffRoutes.administration.contracts.show(id)} />
  </Page>
)
