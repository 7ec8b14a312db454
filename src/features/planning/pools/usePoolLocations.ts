import { useSyncModels, useSyncResource } from '@/core/store/readers'
import { shiftMatchesPool } from '@/domain/pools/poolShifts'
import type { Location } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'

/** The locations whose shifts belong to a pool, its own in their order. */
export function usePoolLocations({ pool_type, client_ids, location_ids }: Pool): Location[] {
  const all = useSyncResource('locations')
  const chosen = useSyncModels('locations', location_ids ?? [])
  // a pool of workers is about people, wherever they are
  if (pool_type !== 'Planning' && !client_ids && !location_ids) return []
  return (location_ids ? chosen : all).filter(({ id, client_id }) =>
    shiftMatchesPool({
      shift: { client_id, location_id: id, role_id: 0 },
      pool: { client_ids, location_ids },
    }),
  )
}
