/*
 * Puts the contracts table on a page, without narrowing its search.
 */
import { Page } from '@/shell/page/Page'
import { ContractsTable } from './ContractsTable'

export const ContractsIndexPage = () => (
  <Page type="Table">
    <ContractsTable />
  </Page>
)
