import { useCallback } from 'react'
import { useAuth } from '../auth/context'
import { useSyncResource } from '../store/readers'
import type { SyncedResourceName } from '../store/record'
import { clientRoutes } from './clientRoutes'
import { getStaffResourceUri, toRecordId } from './resourceUri'

/** Finds the page of a resource's record for the signed-in user; nothing when that user has none. */
export function useResourceUri(
  resource: SyncedResourceName,
): (record: number | { id: number }) => string | undefined {
  const records = useSyncResource(resource)
  const userType = useAuth().user?.type
  return useCallback(
    (record) => {
      switch (userType) {
        case 'Staff':
          return getStaffResourceUri(records, resource, record)
        case 'Client':
          return resource === 'workers' ? clientRoutes.workers.show(toRecordId(record)) : undefined
        case 'Worker':
          return undefined
        default:
          throw new Error(`Not implemented: resource uri's for ${userType} users`)
      }
    },
    [records, resource, userType],
  )
}
