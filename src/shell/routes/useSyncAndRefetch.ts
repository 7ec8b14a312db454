import { useCallback } from 'react'
import { useSync } from '@/core/store/context'
import { useRouteRefetch } from './useRouteRefetch'

/** Gives the function that brings the store and the page's own reads up to date, at the same time. */
export function useSyncAndRefetch(): () => Promise<void> {
  const sync = useSync()
  const refetch = useRouteRefetch()
  return useCallback(async () => {
    await Promise.all([sync(), refetch()])
  }, [sync, refetch])
}
