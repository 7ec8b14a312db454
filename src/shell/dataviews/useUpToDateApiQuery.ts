import { type ApiQuery, describeApiRead, useApiQuery } from '@/core/actions/useApiQuery'
import type { ApiGetOptions } from '@/core/api/request'
import { useReadAfterChanges } from './useReadAfterChanges'

/** Reads from the API, and again once some of the store's records of these resources have changed. */
export function useUpToDateApiQuery<Item>(
  uri: string,
  params: ApiGetOptions,
  resources: readonly string[],
): ApiQuery<Item, unknown> {
  const query = useApiQuery<Item>(uri, params)
  useReadAfterChanges({ read: describeApiRead(uri, params), resources, isPaused: query.isFetching })
  return query
}
