/*
 * Sets a client's invoices and the preferences for them in one grid; both parts get the client and
 * share no state here.
 */
import { InvoicesGridItem } from '@/blocks/invoices/InvoicesGridItem'
import type { Client } from '@/domain/records/people'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'
import { ClientInvoicePreferencesPanel } from '../invoice-preferences/ClientInvoicePreferencesPanel'

export const ClientInvoicesTab = ({ client }: { client: Client }) => (
  <DashboardGrid>
    <InvoicesGridItem client={client} />
    <ClientInvoicePreferencesPanel client={client} />
  </DashboardGrid>
)
