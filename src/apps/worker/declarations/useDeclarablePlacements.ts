/*
 * Treats each place of a placement as if a shift were planned there, and keeps the placement if
 * the first matching flow configuration for at least one place leaves declaring to the worker.
 */
import { useSyncResources } from '@/core/store/readers'
import type { Placement } from '@/domain/records/shifts'
import {
  describePlace,
  findMatchingFlowConfigurations,
  isDeclaredByAgency,
} from '@/domain/shifts/flowConfigurations'

/** The placements in which workers declare their own hours, at one of the places at least. */
export function useDeclarablePlacements(placements: readonly Placement[]): Placement[] {
  const { locations, ...resources } = useSyncResources('locations', 'flowConfigurations')
  return placements.filter(({ client_id, location_ids, role_id, type, worker_id }) => {
    // Without places of its own, a placement covers all locations of its client. If the client has
    // none either, there is nothing to test and the placement drops out.
    const ids = location_ids?.length
      ? location_ids
      : locations.filter((location) => location.client_id === client_id).map(({ id }) => id)
    return ids.some((location_id) => {
      const location = locations.find(({ id }) => id === location_id)
      const place = { ...(location && describePlace(location)), client_id, location_id }
      const shift = { ...place, role_id, worker_id, labor_relation: type?.labor_relation }
      const [flow] = findMatchingFlowConfigurations({ resources, shift })
      return !isDeclaredByAgency(flow)
    })
  })
}
