import { type FilterQuery, filterFromObject, isFilterQuery } from '@/core/filter/query'
import { useSyncContext } from '@/core/store/context'
import type { SyncedRecords, SyncedResourceName } from '@/core/store/record'
import { useStoreValue } from '@/core/store/storeValue'

/**
 * The records of a resource that match a query, or that have the given value in each field: a list stands
 * for one of its values. Fails when the store doesn't hold the resource.
 */
export function useSyncFilteredModels<Name extends SyncedResourceName>(
  name: Name,
  filter: FilterQuery | Record<string, unknown>,
): SyncedRecords[Name][] {
  const resource = useSyncContext()?.resources[name]
  if (!resource) throw new Error(`The ${name} resource is not loaded!`)
  return useStoreValue(resource.state.filter(isFilterQuery(filter) ? filter : filterFromObject(filter)))
}
