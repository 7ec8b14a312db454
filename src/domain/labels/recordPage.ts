import { useStore } from 'jotai'
import { useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import type { UserType } from '@/core/auth/user'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { getStaffResourceUri, toRecordId } from '@/core/routes/resourceUri'
import { useSyncContext } from '@/core/store/context'
import type { PlatformRecord, SyncedResourceName } from '@/core/store/record'

type RecordOrId = number | { id: number }

/** The page that a user has for a record; clients only have pages of workers, and workers have none. */
function getRecordPage(
  userType: UserType | undefined,
  resource: string,
  record: RecordOrId,
  records: readonly { id: number }[],
): string | undefined {
  if (userType === 'Staff') return getStaffResourceUri(records, resource, record)
  return userType === 'Client' && resource === 'workers'
    ? clientRoutes.workers.show(toRecordId(record))
    : undefined
}

/** Where a label leads. */
export interface LabelTarget {
  /** To the record's own page, where the user has one. */
  link?: boolean
  /** Goes before the record's page. */
  linkTo?: string
}

/** Knows nothing but the label's own record, so that a table of labels doesn't follow whole resources. */
export function useLabelTarget(
  resource: SyncedResourceName,
  record: { id: number } | null | undefined,
  { link, linkTo }: LabelTarget,
): string | undefined {
  const userType = useAuthContext()?.user?.type
  return linkTo ?? (link && record ? getRecordPage(userType, resource, record, [record]) : undefined)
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
