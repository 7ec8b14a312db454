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

/** What is kept for a client counts at all its locations. */
const appliesTo = ({ client_ids, location_ids }: Pool, owner: PoolOwner) =>
  isLocation(owner)
    ? location_ids?.includes(owner.id) || client_ids?.includes(owner.client_id)
    : client_ids?.includes(owner.id)

/** The favourites or the blacklist of a client or a location, by name. */
export function usePoolMembers({ model, poolType }: { model: PoolOwner; poolType: PoolType }): PoolWorker[] {
  const { pools, workers } = useSyncResources('pools', 'workers')
  return useMemo(() => {
    const applying = pools.filter((pool) => pool.pool_type === poolType && appliesTo(pool, model))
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
  }, [pools, workers, model, poolType])
}
