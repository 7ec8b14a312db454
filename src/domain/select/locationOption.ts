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
  const namedClient = client?.name === label ? undefined : client
  const place = address && {
    key: showAddress ? 'address' : 'city',
    icon: 'map-marker-alt' as const,
    label: showAddress ? formatAddress(address) : address.city,
  }
  return {
    label,
    meta: [namedClient && { key: 'client', icon: modelIcons.client.icon, label: namedClient.name }, place],
    inFull: label ? { label: getLocationTitle({ name, client }), meta: [place] } : undefined,
    // where it is comes first: a narrow select cuts off the end
    labelInDetail:
      label && address
        ? getLocationTitle({ name: `${label}, ${formatAddress(address)}`, client: namedClient })
        : undefined,
  }
}
