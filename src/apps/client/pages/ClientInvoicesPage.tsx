/*
 * Shows the invoices of the client who is logged in, as the single item of a grid page.
 */
import { InvoicesGridItem } from '@/blocks/invoices/InvoicesGridItem'
import { useCurrentClient } from '@/domain/clients/currentClient'
import { GridPage } from '@/shell/page/GridPage'

export const ClientInvoicesPage = () => (
  <GridPage>
    <InvoicesGridItem client={useCurrentClient()} />
  </GridPage>
)
