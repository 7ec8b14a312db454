/*
 * Picks the contact who signs for a client, given just the client's id. The client is looked up in
 * the synced store, and until it is found an empty value stands in for the select. If no synced
 * contact belongs to the client, a link to create one appears below the select.
 */
import type { ComponentProps } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel, useSyncResource } from '@/core/store/readers'
import { ClientContactSelect } from '@/domain/labels/ClientContactSelect'
import type { RecordId } from '@/domain/records/values'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { Flex } from '@/ui/primitives/layout/Flex'

interface ContractSignerSelectProps
  extends Omit<ComponentProps<typeof ClientContactSelect<RecordId | null>>, 'client'> {
  /**
   * Takes the place of the select's own client prop, which is filled with the record found by this
   * id. It may be empty while no client is chosen.
   */
  clientId: RecordId | null | undefined
}

/** Who signs for the client; a new one has nobody yet. */
export function ContractSignerSelect({ clientId, ...select }: ContractSignerSelectProps) {
  const t = useBundleTranslator('staff.clients.contacts')
  const client = useSyncModel('clients', clientId)
  // Has to run before the early return: React needs the same hooks in the same order on every
  // render, with or without a client.
  const hasContacts = useSyncResource('clientContacts').some(({ client_id }) => client_id === clientId)
  if (!client) return <EmptyValue />
  return (
    <Flex vertical fill gap={1} style={{ minWidth: 0 }}>
      <ClientContactSelect {...select} client={client} />
      {!hasContacts && (
        <LinkButton
          icon="plus"
          label={t('add-contact')}
          linkTo={staffRoutes.clients.contacts.create(client.id)}
          openLinkInNewTab
        />
      )}
    </Flex>
  )
}
