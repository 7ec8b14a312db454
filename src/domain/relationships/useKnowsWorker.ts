import { useCallback } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useOptionalSyncResource } from '@/core/store/readers'
import type { RecordId } from '@/domain/records/values'

/**
 * Tells whether the signed-in user knows a worker. Whoever only responded to a client's shifts is still a stranger
 * there; who is placed may have no shifts yet.
 */
export function useKnowsWorker(): (workerId: RecordId) => boolean {
  const isClient = useAuthContext()?.user?.type === 'Client'
  const relationships = useOptionalSyncResource(isClient ? 'relationships' : null)
  const placements = useOptionalSyncResource(isClient ? 'placements' : null)
  return useCallback(
    (workerId) =>
      !isClient ||
      relationships.some(({ worker_id, status }) => worker_id === workerId && status !== 'Introduced') ||
      placements.some(({ worker_id }) => worker_id === workerId),
    [isClient, relationships, placements],
  )
}
