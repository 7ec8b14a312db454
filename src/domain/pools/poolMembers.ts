import { useMemo } from 'react'
import { useSyncModels } from '@/core/store/readers'
import type { Worker } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { RecordId } from '@/domain/records/values'

/** The workers of a pool, in its order. */
export const listPoolWorkerIds = ({ members = [] }: Pick<Pool, 'members'>): RecordId[] =>
  members.map(({ worker_id }) => worker_id)

/** A pool with the records of its workers. */
export function usePoolWithWorkers(pool: Pool): Pool & { workers: Worker[] } {
  const workers = useSyncModels('workers', listPoolWorkerIds(pool))
  return useMemo(() => ({ ...pool, workers }), [pool, workers])
}
