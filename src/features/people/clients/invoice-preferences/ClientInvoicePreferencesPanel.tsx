/*
 * Draws a card for each invoice method with the client's preferences for that method and a button
 * to add one. The list in a card handles editing and deleting, while adding is kept here: the
 * button stores its method in state, and one modal outside the loop opens for it.
 */
import { useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import type { InvoiceMethod } from '@/domain/records/paymentMethods'
import type { Client } from '@/domain/records/people'
import { Button } from '@/ui/buttons/Button'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { Flex } from '@/ui/primitives/layout/Flex'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { ClientInvoicePreferenceModal } from './ClientInvoicePreferenceModal'
import { ClientInvoicePreferencesList } from './ClientInvoicePreferencesList'

/** How the invoices of a client are made, a card for each invoice method. */
export function ClientInvoicePreferencesPanel({ client }: { client: Client }) {
  const { t } = useI18n('components.clients.invoice-preferences')
  const invoiceMethods = useSyncResource('invoiceMethods')
  // Holds the method whose button was clicked, which tells the modal what the new preference is
  // for; undefined means closed.
  const [addingTo, setAddingTo] = useState<InvoiceMethod>()
  const close = useOwnClose(addingTo, () => setAddingTo(undefined))
  // With several methods each card adds the method's title to this, as the cards would otherwise
  // look alike.
  const title = t('title', { client: client.name })
  return (
    <>
      {invoiceMethods.map((invoiceMethod) => (
        <DashboardGridItem
          key={invoiceMethod.id}
          title={invoiceMethods.length > 1 ? `${title} (${invoiceMethod.title})` : title}
          icon="cogs"
        >
          <Flex vertical gap={2}>
            <ClientInvoicePreferencesList
              client={client}
              invoiceMethod={invoiceMethod}
              preferences={(client.invoice_preferences ?? []).filter(
                ({ invoice_method_id }) => invoice_method_id === invoiceMethod.id,
              )}
            />
            <Button plain icon="plus-circle" label={t('add')} onClick={() => setAddingTo(invoiceMethod)} />
          </Flex>
        </DashboardGridItem>
      ))}
      {addingTo && <ClientInvoicePreferenceModal client={client} invoiceMethod={addingTo} onClose={close} />}
    </>
  )
}
