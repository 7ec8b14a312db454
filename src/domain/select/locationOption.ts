import { getLocationTitle } from '@/core/titles/recordTitle'
import { formatAddress } from '@/domain/address/format'
import type { Location } from '@/domain/records/people'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { NamedOption } from './tellApart'

/** What a location looks like in a select: its own name or its client's, and where it is. */
export function buildLocationOption(
  { name, client, address }: Pick<Location, 'name' | 'client' | 'address'>,
  { showAddress = false } = {},
): Omit<NamedOption, 'value'> {
  const label = name || client?.name
  const place = address && {
    key: showAddress ? 'address' : 'city',
    icon: 'map-marker-alt' as const,
    label: showAddress ? formatAddress(address) : address.city,
  }
  return {
    label,
    meta: [
      client && client.name !== label && { key: 'client', icon: modelIcons.client.icon, label: client.name },
      place,
    ],
    inFull: label ? { label: getLocationTitle({ name, client }), meta: [place] } : undefined,
    labelInDetail: label && address ? `${label} (${formatAddress(address)})` : undefined,
  }
}
