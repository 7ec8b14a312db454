/*
 * Shows the invoice method form without a record on a form page.
 */
import { Page } from '@/shell/page/Page'
import { InvoiceMethodForm } from './InvoiceMethodForm'

export const InvoiceMethodCreatePage = () => (
  <Page type="Form">
    <InvoiceMethodForm />
  </Page>
)
