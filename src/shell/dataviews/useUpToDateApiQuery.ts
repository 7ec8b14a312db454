import { useState } from 'react'
import { type ApiQuery, describeApiRead, useApiQuery } from '@/core/actions/useApiQuery'
import type { ApiGetOptions } from '@/core/api/request'
import { useReadAfterChanges } from './useReadAfterChanges'

type UpToDateOptions = NonNullable<Parameters<typeof useApiQuery>[2]> & {
  /** It is read again when this becomes another value, too. */
  moment?: unknown
  /** Its screen tells of an error itself, or has none to tell of. */
  isSilent?: boolean
  /** A form starts from the answer, and may not save old values over what a colleague has just saved. */
  isEdited?: boolean
}

/**
 * Reads from the API, and again once some of the store's records of these resources have changed; with a
 * `staleTime` not before that has passed.
 */
export function useUpToDateApiQuery<Item>(
  uri: string,
  params: ApiGetOptions,
  resources: readonly string[],
  { moment, isSilent, isEdited, ...options }: UpToDateOptions = {},
): ApiQuery<Item, unknown> & {
  /** The answer came while this screen was there; what the cache keeps of an earlier visit may be old. */
  isFresh: boolean
} {
  const query = useApiQuery<Item>(uri, params, options, isSilent)
  const { staleTime } = options
  const read = describeApiRead(uri, params)
  useReadAfterChanges({
    read,
    resources,
    isPaused: query.isFetching || options.enabled === false,
    moment,
    notBefore: typeof staleTime === 'number' ? query.dataUpdatedAt + staleTime : undefined,
    isEdited,
  })
  // the time of the answer doesn't tell: the device's clock may be set back
  const key = read.queryKey.join()
  const [freshKey, setFreshKey] = useState<string>()
  if (query.isFetchedAfterMount && query.isSuccess && freshKey !== key) setFreshKey(key)
  return { ...query, isFresh: freshKey === key }
}
