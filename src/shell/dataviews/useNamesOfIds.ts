/*
 * Builds a lookup from ids to titles out of the store's records of the one resource that a field
 * name points to. The lookup is made anew when the records, the locale or the kind of user
 * changes, since staff and others get different titles.
 */
import { useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useLocale } from '@/core/i18n/locale'
import { useOptionalSyncResource } from '@/core/store/readers'
import type { SyncedResourceName } from '@/core/store/record'
import { getPublicTitle, getRecordTitle } from '@/core/titles/recordTitle'
import { compact, toArray } from '@/core/util/lists'

const resources: { [name in string]?: SyncedResourceName } = {
  client: 'clients',
  job: 'jobs',
  location: 'locations',
  role: 'roles',
  user: 'users',
  worker: 'workers',
}

/** For a field that holds ids, such as "role_id" or "location_ids": gives the names that stand for them. */
export function useNamesOfIds(field: string | undefined): ((ids: unknown) => string) | undefined {
  // "location_ids" gives "location" and "shift.role_id" gives "role"; a field that doesn't match
  // gives '', which has no resource.
  const [, name = ''] = /(?:^|[._])([a-z]+)_ids?$/.exec(field ?? '') ?? []
  const resource = resources[name]
  const records = useOptionalSyncResource(resource)
  const { locale } = useLocale()
  const isStaff = isStaffUser(useAuthContext()?.user)
  return useMemo(() => {
    if (!resource) return undefined
    const getTitle = isStaff ? getRecordTitle : getPublicTitle
    const names = new Map(records.map((record) => [record.id, getTitle(record, locale)]))
    // Ids may be texts, as the map's keys are numbers; an id without a record is left out.
    return (ids) => compact(toArray(ids).map((id) => names.get(Number(id)))).join(', ')
  }, [resource, records, locale, isStaff])
}
