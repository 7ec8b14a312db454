/*
 * Shows the contacts across clients in one searchable table. The provider is told which resource
 * to use and the table gets no records of its own here; each row links to the contact under its
 * own client.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { ClientContactsTable } from './ClientContactsTable'

/**
 * Paths into a contact record, through its user and its client. Kept outside the component so that
 * the array stays the same between renders.
 */
const quickSearchAttributes = [
  'user.first_name',
  'user.last_name_prefix',
  'user.last_name',
  'user.email',
  'user.phone_number',
  'client.name',
]

/** The contacts of all clients. */
export const AllClientContactsPage = () => (
  <ResourceViewProvider resource="clientContacts" quickSearchAttributes={quickSearchAttributes}>
    <Page type="Table">
      <ClientContactsTable
        showClient
        table={{ showPageInfo: true }}
        linkTo={({ client_id, id }) => staffRoutes.clients.contacts.show(client_id, id)}
      />
    </Page>
  </ResourceViewProvider>
)
