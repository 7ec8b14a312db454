import type { Client } from '@/domain/records/people'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'
import { ClientInvoicePreferencesPanel } from '../invoice-preferences/ClientInvoicePreferencesPanel'

export const ClientInvoicesTab = ({ client }: { client: Client }) => (
  <DashboardGrid>
    <ClientInvoicePreferencesPanel client={client} />
  </DashboardGrid>
)
