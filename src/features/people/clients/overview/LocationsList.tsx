/*
 * Lists locations by title in natural order, with the address where it is known and a link if the
 * caller provides one.
 */
import { compareNaturally } from '@/core/text/naturalOrder'
import { formatAddress } from '@/domain/address/format'
import type { Client, Location } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { modelIcons } from '@/ui/icons/modelIcons'
import { List, type ListProps } from '@/ui/lists/List'

/**
 * Items and children are taken out because the items are built here; the other list props pass
 * through.
 */
interface LocationsListProps extends Omit<ListProps, 'items' | 'children'> {
  locations: readonly Location[]
  /** Lends its name to locations that have none and don't know their client. */
  client?: Pick<Client, 'name'>
  /** The page of a location. */
  uri?: (locationId: RecordId) => string
}

export function LocationsList({ locations, client, uri, ...list }: LocationsListProps) {
  // Titles are worked out before sorting, so the order follows what is shown. The location's own
  // client goes before the lent one. Sorting the new array from map leaves the caller's array as
  // it was.
  const named = locations
    .map((location) => ({ location, title: location.name || (location.client ?? client)?.name || '' }))
    .sort((one, other) => compareNaturally(one.title, other.title))
  return (
    <List
      {...list}
      items={named.map(({ location, title }) => ({
        ...modelIcons.location,
        key: location.id,
        title,
        linkTo: uri?.(location.id),
        meta: [
          location.address && {
            key: 'address',
            icon: 'map-marker',
            label: formatAddress(location.address),
          },
        ],
      }))}
    />
  )
}
