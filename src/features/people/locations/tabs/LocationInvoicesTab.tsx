/*
 * Shows the invoices of a location above the invoice preferences of its client.
 */
import { InvoicesGridItem } from '@/blocks/invoices/InvoicesGridItem'
import { useSyncModel } from '@/core/store/readers'
import type { Location } from '@/domain/records/people'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'
import { ClientInvoicePreferencesPanel } from '../../clients/invoice-preferences/ClientInvoicePreferencesPanel'

export function LocationInvoicesTab({ location }: { location: Location }) {
  // Preferences belong to the client, so it is looked up in the store; while it isn't found there,
  // the panel is left out and the invoices still show.
  const client = useSyncModel('clients', location.client_id)
  return (
    <DashboardGrid>
      <InvoicesGridItem location={location} />
      {client && <ClientInvoicePreferencesPanel client={client} />}
    </DashboardGrid>
  )
}
