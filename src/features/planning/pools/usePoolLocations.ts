import { useSyncModels, useSyncResource } from '@/core/store/readers'
import type { Location } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'

/** The locations that a pool is planned for: its own and those of its clients, or else all there are. */
export function usePoolLocations({ pool_type, client_ids, location_ids }: Pool): Location[] {
  const all = useSyncResource('locations')
  const clients = useSyncModels('clients', client_ids ?? [])
  const ofClients = clients.flatMap(({ locations = [] }) => locations.map(({ id }) => id))
  const chosen = useSyncModels('locations', [...new Set([...(location_ids ?? []), ...ofClients])])
  return pool_type === 'Planning' && !client_ids && !location_ids ? all : chosen
}
