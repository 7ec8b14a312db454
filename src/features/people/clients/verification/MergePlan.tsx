/*
 * Lays out, row by row, what a merge will do, so that it can be read before it is confirmed. The
 * contacts and locations of the client that goes up come from the synced store, and each becomes a
 * list row with a text about its fate; a last row, in red, is for the client itself. It only reads
 * and renders: the choice of target comes in through the props, and the merge is started by the
 * form that shows this plan.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { formatPersonName } from '@/core/titles/personName'
import { getLocationName } from '@/domain/labels/locationName'
import { useNameOfClient } from '@/domain/labels/namesakes'
import type { Client, ClientContact } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { modelIcons } from '@/ui/icons/modelIcons'
import { List } from '@/ui/lists/List'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Markdown } from '@/ui/primitives/text/Markdown'

interface MergePlanProps {
  /** Goes up in the other one. */
  client: Client
  /**
   * The client that remains. Only its id comes in, so its record and name are looked up in the
   * store.
   */
  toClientId: RecordId
  fromLocationId?: RecordId
  /** Takes the place of that location. */
  toLocationId?: RecordId | null
}

/** What becomes of a client, and of all that belongs to it, when it is merged into another one. */
export function MergePlan({ client, toClientId, fromLocationId, toLocationId }: MergePlanProps) {
  const { t } = useI18n('modules.clients.merge-similar-clients.confirm')
  const target = useSyncModel('clients', toClientId)
  // A location is listed as merged only if this record is found and the ids match. Take a client
  // with locations 5 and 6 and fromLocationId 5: with a target location, 5 is merged and 6 is
  // moved; without one, both are moved.
  const targetLocation = useSyncModel('locations', toLocationId)
  const contacts = useSyncFilteredModels('clientContacts', { client_id: client.id })
  const locations = useSyncFilteredModels('locations', { client_id: client.id })
  const nameOfClient = useNameOfClient()
  // These fill the placeholders of the texts below. The target may be missing from the store, and
  // then there is no name for "to", while the plan still renders.
  const names = { from: nameOfClient(client), to: target && nameOfClient(target) }
  // who stopped before the first location has none to take along
  const hasRights = ({ location_roles }: ClientContact) =>
    Object.values(location_roles ?? {}).some((roles) => roles.length)
  return (
    <Flex vertical gap={2}>
      <Markdown source={t('intro', names)} />
      <List
        rounded
        items={[
          ...contacts.map((contact) => ({
            key: `contact-${contact.id}`,
            ...modelIcons.clientContact,
            title: formatPersonName(contact.user),
            meta: [
              { key: 'fate', label: t(hasRights(contact) ? 'contact' : 'contact-without-rights', names) },
            ],
          })),
          ...locations.map((location) => ({
            key: `location-${location.id}`,
            ...modelIcons.location,
            title: getLocationName(location),
            meta: [
              {
                key: 'fate',
                label:
                  targetLocation && location.id === fromLocationId
                    ? t('location-merged', { location: getLocationName(targetLocation) })
                    : t('location-moved', names),
              },
            ],
          })),
          {
            key: 'client',
            icon: 'trash',
            color: 'danger',
            title: names.from,
            meta: [{ key: 'fate', label: t('client', names) }],
          },
        ]}
      />
      <Markdown source={t('final')} />
    </Flex>
  )
}
