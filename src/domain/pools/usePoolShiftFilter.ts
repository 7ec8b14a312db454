/*
 * Turns a pool's limits into filter conditions and puts them after those of the caller. The query
 * is memoized on the caller's conditions and the pool object, so a pool that is rebuilt on each
 * render gives a new query each time.
 */
import { useMemo } from 'react'
import type { FilterCondition, FilterQuery } from '@/core/filter/query'
import { useFilterFromObject } from '@/core/filter/useFilterFromObject'
import type { Pool } from '@/domain/records/planning'
import type { RecordId } from '@/domain/records/values'
import { listPoolWorkerIds } from './poolMembers'

const listsIds = (key: string, values: RecordId[] | null | undefined): FilterCondition[] =>
  values?.length ? [{ key, type: 'ModelId', operator: 'IN', values }] : []

/**
 * One shared object, so that leaving out the conditions doesn't pass a new one on every render.
 */
const noConditions = {}

/** Finds the shifts of a pool; of a pool of workers, those they are booked on. */
export function usePoolShiftFilter(
  pool: Pool,
  conditions: Record<string, unknown> = noConditions,
): FilterQuery {
  const { q } = useFilterFromObject(conditions)
  return useMemo(
    () => ({
      q: [
        ...q,
        ...listsIds('client_id', pool.client_ids),
        ...listsIds('location_id', pool.location_ids),
        ...listsIds('role_id', pool.role_ids),
        ...(pool.pool_type === 'Workers'
          ? [{ key: 'worker_id', type: 'ModelId', operator: 'IN', values: listPoolWorkerIds(pool) } as const]
          : []),
      ],
    }),
    [q, pool],
  )
}
