import { useMemo } from 'react'
import { useSyncResource } from '@/core/store/readers'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import type { Location } from '@/domain/records/people'
import type { Placement } from '@/domain/records/shifts'

/** Where the placement is; one without locations is for all of the client's. */
export function usePlacementLocations({ location_ids, client_id }: Placement): readonly Location[] {
  const locations = useSyncResource('locations')
  return useMemo(
    () =>
      locations.filter((location) =>
        location_ids?.length ? location_ids.includes(location.id) : location.client_id === client_id,
      ),
    [locations, location_ids, client_id],
  )
}

/** What the places of a placement are called: its locations, else the client as a whole. */
export function usePlacementPlaces(
  placement: Placement,
  describe: (location: Location) => string = getLocationTitle,
): string[] {
  const locations = usePlacementLocations(placement)
  if (placement.location_ids?.length) return locations.map(describe)
  return compact([placement.client?.name])
}
