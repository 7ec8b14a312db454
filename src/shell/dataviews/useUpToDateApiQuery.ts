import { useState } from 'react'
import { type ApiQuery, describeApiRead, useApiQuery } from '@/core/actions/useApiQuery'
import type { ApiGetOptions } from '@/core/api/request'
import { useReadAfterChanges } from './useReadAfterChanges'

/** Reads from the API, and again once some of the store's records of these resources have changed. */
export function useUpToDateApiQuery<Item>(
  uri: string,
  params: ApiGetOptions,
  resources: readonly string[],
  options?: Parameters<typeof useApiQuery>[2],
): ApiQuery<Item, unknown> & {
  /** The answer came while this screen was there; what the cache keeps of an earlier visit may be old. */
  isFresh: boolean
} {
  const query = useApiQuery<Item>(uri, params, options)
  useReadAfterChanges({ read: describeApiRead(uri, params), resources, isPaused: query.isFetching })
  const [openedAt] = useState(Date.now)
  return { ...query, isFresh: query.dataUpdatedAt >= openedAt }
}
