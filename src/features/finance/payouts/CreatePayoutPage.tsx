/*
 * Puts the form for a new payout on a page of the Form type.
 */
import { Page } from '@/shell/page/Page'
import { CreatePayoutForm } from './CreatePayoutForm'

export const CreatePayoutPage = () => (
  <Page type="Form">
    <CreatePayoutForm />
  </Page>
)
