/*
 * Shows the payout method form without a record, so it starts a new one.
 */
import { Page } from '@/shell/page/Page'
import { PayoutMethodForm } from './PayoutMethodForm'

export const PayoutMethodCreatePage = () => (
  <Page>
    <PayoutMethodForm />
  </Page>
)
