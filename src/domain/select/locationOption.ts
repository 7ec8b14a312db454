import { formatAddress } from '@/domain/address/format'
import type { Location } from '@/domain/records/people'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { SelectOption } from '@/ui/select/option'

/** What a location looks like in a select: its own name or its client's, and where it is. */
export function buildLocationOption(
  { name, client, address }: Pick<Location, 'name' | 'client' | 'address'>,
  { showAddress = false } = {},
): Omit<SelectOption, 'value'> {
  const label = name || client?.name
  return {
    label,
    meta: [
      client && client.name !== label && { key: 'client', icon: modelIcons.client.icon, label: client.name },
      address && {
        key: showAddress ? 'address' : 'city',
        icon: 'map-marker-alt',
        label: showAddress ? formatAddress(address) : address.city,
      },
    ],
  }
}
