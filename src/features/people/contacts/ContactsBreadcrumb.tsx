import { type ReactNode, useMemo } from 'react'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Client } from '@/domain/records/people'
import { BreadcrumbProvider } from '@/shell/routes/BreadcrumbProvider'

/** Leads back from a page about a contact to the others of its client. */
export function ContactsBreadcrumb({ client, children }: { client: Client; children: ReactNode }) {
  const contactsOfClient = useMemo(
    () => [
      { routeKey: 'clients.edit', uri: staffRoutes.clients.contacts.index(client.id), title: client.name },
    ],
    [client.id, client.name],
  )
  return <BreadcrumbProvider append={contactsOfClient}>{children}</BreadcrumbProvider>
}
