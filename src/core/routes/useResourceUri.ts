import { useStore } from 'jotai'
import { useMemo } from 'react'
import { useAuthContext } from '../auth/context'
import type { UserType } from '../auth/user'
import { useSyncContext } from '../store/context'
import type { PlatformRecord, SyncedResourceName } from '../store/record'
import { clientRoutes } from './clientRoutes'
import { getStaffResourceUri, type RecordOrId, toRecordId } from './resourceUri'

/** The page that a user has for a record; clients only have pages of workers, and workers have none. */
export function getRecordPage(
  userType: UserType | undefined,
  resource: string,
  record: RecordOrId,
  records: readonly { id: number }[],
): string | undefined {
  switch (userType) {
    case 'Staff':
      return getStaffResourceUri(records, resource, record)
    case 'Client':
      return resource === 'workers' ? clientRoutes.workers.show(toRecordId(record)) : undefined
    case 'Worker':
    case undefined:
      return undefined
    default:
      throw new Error(`Not implemented: resource uri's for ${userType} users`)
  }
}

type LinkBuilder = (record: RecordOrId) => string | undefined

/** For every resource of the store what finds the pages of its records; records are read on asking only. */
export function useResourceLinkBuilders(): { readonly [Name in SyncedResourceName]?: LinkBuilder } {
  const resources = useSyncContext()?.resources
  const userType = useAuthContext()?.user?.type
  const store = useStore()
  return useMemo(() => {
    const builders = Object.entries(resources ?? {}).map(([name, { state }]): [string, LinkBuilder] => [
      name,
      (record) => getRecordPage(userType, name, record, store.get<PlatformRecord[]>(state.all)),
    ])
    return Object.fromEntries(builders)
  }, [resources, userType, store])
}

/** Finds the page of a resource's record for the signed-in user; nothing when that user has none. */
export function useResourceUri(resource: SyncedResourceName): LinkBuilder {
  const link = useResourceLinkBuilders()[resource]
  if (!link) throw new Error(`The ${resource} resource is not loaded!`)
  return link
}
