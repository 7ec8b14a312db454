/*
 * Gives the locations of a client as ids with a name to show, sorted by that name, and keeps the
 * same array while the client and the naming function stay the same.
 */
import { useMemo } from 'react'
import { compareNaturally } from '@/core/text/naturalOrder'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import type { Client, Location } from '@/domain/records/people'

export type NamedLocation = Pick<Location, 'id'> & { name: string }

/** A client's locations by name; one without a name goes by the client's. */
export function useNamedLocations(client: Client): NamedLocation[] {
  const nameOfLocation = useNameOfLocation({ isBesideClient: true })
  // The sort works on the array that map has made, so the client's own list keeps its order.
  return useMemo(
    () =>
      (client.locations ?? [])
        .map(({ id, name, client_id }) => ({
          id,
          name: nameOfLocation({ id, name, client_id, client }),
        }))
        .sort((one, other) => compareNaturally(one.name, other.name)),
    [client, nameOfLocation],
  )
}
