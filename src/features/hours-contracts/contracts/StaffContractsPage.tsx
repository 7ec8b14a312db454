/*
 * Shows the shared contracts table, without further options, as a page.
 */
import { ContractsTable } from '@/blocks/contracts/ContractsTable'
import { Page } from '@/shell/page/Page'

export const StaffContractsPage = () => (
  <Page type="Table">
    <ContractsTable />
  </Page>
)
