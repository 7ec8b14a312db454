import { useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useOptionalSyncResource } from '@/core/store/readers'
import type { Worker } from '@/domain/records/people'

/** The worker that the signed-in user is. */
export function useCurrentWorker(): Worker | undefined {
  const user = useAuthContext()?.user
  const userId = user?.type === 'Worker' ? user.id : undefined
  // nobody else waits for the relations of all workers
  const workers = useOptionalSyncResource(userId === undefined ? null : 'workers')
  return useMemo(
    () => (userId === undefined ? undefined : workers.find(({ user_id }) => user_id === userId)),
    [workers, userId],
  )
}
