/*
 * Hands a client to the shared DeletePartyForm together with the action, shift field and texts
 * that belong to clients, and gives the client list as the route once the deletion is done.
 */
import { DeletePartyForm } from '@/blocks/people/DeletePartyForm'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Client } from '@/domain/records/people'

const namespace = 'components.clients.delete'

export function DeleteClientPage({ client }: { client: Client }) {
  const { t } = useI18n(namespace)
  return (
    <DeletePartyForm
      id={client.id}
      action="delete_client"
      shiftField="client_id"
      namespace={namespace}
      submitLabel={t('delete', { client: client.name })}
      onDeleted={() => staffRoutes.clients.index}
    />
  )
}
