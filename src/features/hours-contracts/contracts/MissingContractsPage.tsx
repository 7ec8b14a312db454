/*
 * Gives the view of missing contracts a content page without page scrolling.
 */
import { MissingContracts } from '@/blocks/contracts/missing/MissingContracts'
import { Page } from '@/shell/page/Page'

export const MissingContractsPage = () => (
  <Page type="Content" scroll={false}>
    <MissingContracts />
  </Page>
)
