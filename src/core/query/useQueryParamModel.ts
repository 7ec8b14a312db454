import { useSyncModel } from '../store/readers'
import type { SyncedRecords, SyncedResourceName } from '../store/record'
import { useQueryParam } from './useQueryParam'

/** The record of the store whose id is in a parameter of the address, such as "klant". */
export function useQueryParamModel<Name extends SyncedResourceName>(
  resource: Name,
  name: string,
): SyncedRecords[Name] | null {
  const [id] = useQueryParam({ name, castAs: 'number' })
  return useSyncModel(resource, id)
}
