/*
 * Shows a yes if the contact signs for the whole client, otherwise the number of locations it
 * signs for with their names in a tooltip, and nothing if there are none.
 */
import { useSyncModel } from '@/core/store/readers'
import { ListTooltipLabel } from '@/domain/labels/ListTooltipLabel'
import { getLocationName } from '@/domain/labels/locationName'
import type { ClientContact } from '@/domain/records/people'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { modelIcons } from '@/ui/icons/modelIcons'
import { YesNoLabel } from '@/ui/primitives/YesNoLabel'

/** Whether a contact signs for the client, or else at which locations. */
export function ContractSignerCell({ contact: { id, client_id } }: { contact: ClientContact }) {
  const client = useSyncModel('clients', client_id)
  const locations = useSyncFilteredModels('locations', { client_id, contract_signer_contact_id: id })
  // Signing for the client goes first: locations that name the same contact are then not listed.
  if (client?.contract_signer_contact_id === id) return <YesNoLabel value />
  // Also stays empty while the client is not in the store, since it is then unknown whether the
  // contact signs for all of it.
  if (!client || !locations.length) return null
  const items = locations.map((location) => ({
    key: location.id,
    label: getLocationName(location),
    icon: modelIcons.location.icon,
  }))
  // A contact that signs at three locations gets the label 3.
  return <ListTooltipLabel {...modelIcons.location} label={locations.length} items={items} />
}
