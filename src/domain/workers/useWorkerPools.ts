/*
 * Finds the pools a worker belongs to, and picks a colour and an icon for a type of pool. The hook
 * goes from membership to pool to related records, so a pool comes once for each membership of
 * this worker.
 */
import { useMemo } from 'react'
import { useSyncResources } from '@/core/store/readers'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { PoolType } from '@/domain/enums/people'
import type { Worker } from '@/domain/records/people'
import type { Pool, PoolMember } from '@/domain/records/planning'
import type { RecordId } from '@/domain/records/values'
import { type EnrichedModel, useEnrichedModels } from '@/domain/store/enrichedModels'
import { modelIcons } from '@/ui/icons/modelIcons'

type TypedPool = Pick<Pool, 'pool_type'>

/**
 * A type that PoolType does not know falls back to 'body' instead of failing.
 */
export const getPoolTypeColor = ({ pool_type }: TypedPool): ThemeColorName =>
  PoolType.enum[pool_type]?.color ?? 'body'

export const getPoolTypeIcon = ({ pool_type }: TypedPool): string =>
  PoolType.enum[pool_type]?.icon ?? modelIcons.pool.icon

const relations = {
  workers: ['worker_ids', 'workers'],
  clients: ['client_ids', 'clients'],
  locations: ['location_ids', 'locations'],
} as const

/** A pool with the worker's membership and the records of everyone and everything in it. */
type WorkerPool = EnrichedModel<
  Pool & { membership: PoolMember; worker_ids: RecordId[] },
  typeof relations,
  true
>

/** The pools that a worker is in, of some types if these are given. */
export function useWorkerPools({
  worker,
  types,
}: {
  worker: Pick<Worker, 'id'>
  types?: readonly PoolType[]
}): WorkerPool[] {
  const { pools, poolMembers } = useSyncResources('pools', 'poolMembers')
  // As an id and one string, these keep the memo below steady when a caller passes a new object or
  // a new array of the same types on each render.
  const [workerId, typeNames] = [worker.id, types?.join()]
  const ownPools = useMemo(() => {
    const wanted = typeNames?.split(',')
    return poolMembers.flatMap((membership) => {
      const pool = membership.worker_id === workerId && pools.find(({ id }) => id === membership.pool_id)
      // Also drops a membership whose pool is not in the store. Without types every pool passes;
      // an empty list lets none through.
      if (!pool || (wanted && !wanted.includes(pool.pool_type))) return []
      // The relations above read worker_ids, so it is made here; a pool without members gets an
      // empty list.
      return { ...pool, membership, worker_ids: (pool.members ?? []).map(({ worker_id }) => worker_id) }
    })
  }, [pools, poolMembers, workerId, typeNames])
  return useEnrichedModels(ownPools, relations)
}
