import { sortBy } from 'es-toolkit'
import { useMemo } from 'react'
import { useSyncResources } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import type { PoolType } from '@/domain/enums/people'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { Pool, PoolMember } from '@/domain/records/planning'

export type PoolOwner = Client | Location

/** A worker in a pool; one who is in two of them comes twice. */
export interface PoolWorker {
  worker: Worker
  membership: PoolMember
  pool: Pool
}

export const isLocation = (owner: PoolOwner): owner is Location => 'client_id' in owner

/** The favourites or the blacklist of a client with all its locations, or of one of these, by name. */
export function usePoolMembers({ model, poolType }: { model: PoolOwner; poolType: PoolType }): PoolWorker[] {
  const { pools, workers, locations } = useSyncResources('pools', 'workers', 'locations')
  return useMemo(() => {
    // what is kept for a client counts at all its locations
    const clientId = isLocation(model) ? model.client_id : model.id
    const places = isLocation(model) ? [model] : locations.filter(({ client_id }) => client_id === clientId)
    const placeIds = new Set(places.map(({ id }) => id))
    const applying = pools.filter(
      ({ pool_type, client_ids, location_ids }) =>
        pool_type === poolType &&
        (client_ids?.includes(clientId) || location_ids?.some((id) => placeIds.has(id))),
    )
    const members = applying.flatMap((pool) =>
      (pool.members ?? []).map((membership) => ({ pool, membership })),
    )
    const memberIds = new Set(members.map(({ membership }) => membership.worker_id))
    const known = new Map(workers.filter(({ id }) => memberIds.has(id)).map((worker) => [worker.id, worker]))
    const listed = members.flatMap((member): PoolWorker[] => {
      const worker = known.get(member.membership.worker_id)
      return worker ? [{ ...member, worker }] : []
    })
    return sortBy(listed, [({ worker }) => getWorkerName(worker).toLowerCase()])
  }, [pools, workers, locations, model, poolType])
}
