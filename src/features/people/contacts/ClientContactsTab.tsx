/*
 * Shows the contacts of one client in one of two ways, chosen with a select in the toolbar: a
 * sortable table, or a grid of roles. The choice lives in the query string, and both views send
 * staff to the same contact page. The table is fed from the synced store through a DataProvider,
 * whereas the grid gets the client and a callback for after a change of roles.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { useQueryParam } from '@/core/query/useQueryParam'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Client } from '@/domain/records/people'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { PageActionRegistration } from '@/shell/page/PageActionRegistration'
import { Toolbar } from '@/shell/page/Toolbar'
import { useRouteRefetch } from '@/shell/routes/useRouteRefetch'
import { Select } from '@/ui/select/Select'
import { space } from '@/ui/theme/styles'
import { ClientContactsTable } from './ClientContactsTable'
import { ClientContactRoleGrid } from './roles/ClientContactRoleGrid'

const { contacts: contactRoutes } = staffRoutes.clients

/** The contacts of a client, as a list or with what each may do where. */
export function ClientContactsTab({ client }: { client: Client }) {
  const { t, word } = useI18n('staff.clients.contacts')
  // Because it is in the address, the choice survives a reload and can be shared. Any value other
  // than "rollen" falls through to the list, so an unknown one does no harm.
  const [view, setView] = useQueryParam({ name: 'view', defaultValue: 'lijst' })
  // Goes to the role grid, to be called when roles have been updated there.
  const refetch = useRouteRefetch()
  // Only the list uses these, but a hook has to run on every render, whichever view is open.
  const contacts = useSyncFilteredModels('clientContacts', { client_id: client.id })
  // Needs no more than an id, as the client is the same for all rows.
  const getContactPage = ({ id }: { id: number }) => contactRoutes.show(client.id, id)
  return (
    <>
      <PageActionRegistration
        icon="user-plus"
        label={t('add-contact')}
        uri={contactRoutes.create(client.id)}
      />
      <Toolbar>
        <ViewChoice>
          <Select<string>
            beginLabel={word('view')}
            aria-label={word('view')}
            options={[
              { value: 'lijst', label: t('view.list'), icon: 'table', color: 'primary' },
              { value: 'rollen', label: t('view.roles'), icon: 'grid', color: 'secondary' },
            ]}
            value={view}
            onChange={setView}
          />
        </ViewChoice>
      </Toolbar>
      {view === 'rollen' ? (
        <ClientContactRoleGrid client={client} editContactUri={getContactPage} onUpdateRoles={refetch} />
      ) : (
        <DataProvider
          records={contacts}
          defaultSortBy={{ attribute: 'user.first_name', direction: 'asc' }}
          disableFilters
        >
          <ClientContactsTable linkTo={getContactPage} />
        </DataProvider>
      )}
    </>
  )
}

/**
 * Takes the full width on a narrow screen and stops growing at 20rem.
 */
const ViewChoice = styled.div`
  display: flex;
  width: min(100%, 20rem);
  padding: ${space(1, 0)};
`
