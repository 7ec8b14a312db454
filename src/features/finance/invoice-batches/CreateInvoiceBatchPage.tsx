/*
 * Puts the form for a new batch on its own form page.
 */
import { Page } from '@/shell/page/Page'
import { CreateInvoiceBatchForm } from './CreateInvoiceBatchForm'

export const CreateInvoiceBatchPage = () => (
  <Page type="Form" scroll={false}>
    <CreateInvoiceBatchForm />
  </Page>
)
