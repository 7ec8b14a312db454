import {
  type QueryKey,
  type UseQueryOptions,
  type UseQueryResult,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query'
import { useEffect, useRef } from 'react'
import { apiGetInParts } from '../api/idParts'
import type { ModelRecord } from '../api/jsonApi'
import type { ApiGetOptions } from '../api/request'
import type { ApiResponse, PageInfo } from '../api/response'
import { useFeedback } from '../feedback/context'
import { useIsResting } from '../store/storeValue'

type ReadOptions<Raw> = Omit<UseQueryOptions<ApiResponse<Raw>>, 'queryKey' | 'queryFn' | 'select'>

export type ApiQuery<Item, Raw> = UseQueryResult<ApiResponse<Raw>> & {
  /** The answer's records; its raw body when the options say not to read records. */
  records: Item[] | undefined
  raw: Raw | undefined
  pageInfo: PageInfo | undefined
}

/** Failures that some screen has shown, since several may share one read. */
const shownFailures = new WeakSet<Error>()

/** Shows the first failure of a read; the next one only after a success. */
function useFailureDialog(read: string, { error, isSuccess }: UseQueryResult, isSilent: boolean): void {
  const feedback = useFeedback()
  const failingRead = useRef<string>(null)
  useEffect(() => {
    if (isSuccess) failingRead.current = null
    if (!error || isSilent || failingRead.current === read) return
    failingRead.current = read
    if (shownFailures.has(error)) return
    shownFailures.add(error)
    feedback?.showError(error)
  }, [read, error, isSuccess, isSilent, feedback])
}

/**
 * Whether a read is due now that the connection is back. In a hidden tab, or behind the lock screen, it waits
 * until somebody looks.
 */
function useReadOnReturn(queryKey: QueryKey): () => boolean {
  const cache = useQueryClient()
  const isResting = useIsResting()
  const isDue = useRef(false)
  // biome-ignore lint/correctness/useExhaustiveDependencies: another read is new by itself
  useEffect(() => {
    if (isResting || !isDue.current) return
    isDue.current = false
    // several screens may share it
    void cache.refetchQueries({ queryKey, exact: true, stale: true }, { cancelRefetch: false })
  }, [cache, isResting])
  return () => {
    isDue.current ||= isResting
    return !isResting
  }
}

/** The key under which a read is kept, and the read itself. */
export const describeApiRead = <Raw = unknown>(uri: string, options: ApiGetOptions) => ({
  queryKey: ['api', uri, JSON.stringify(options)],
  queryFn: () => apiGetInParts<Raw>(uri, options),
})

/** A cached read of the API. Screens that ask for the same path and options share one. */
export function useApiQuery<Item = ModelRecord, Raw = unknown>(
  path: string | readonly [path: string, options?: ApiGetOptions],
  options?: ApiGetOptions,
  queryOptions?: ReadOptions<Raw>,
  suppressErrorDialog = false,
): ApiQuery<Item, Raw> {
  const [uri, pathOptions] = typeof path === 'string' ? [path] : path
  const readOptions = options ?? pathOptions ?? {}
  const read = describeApiRead<Raw>(uri, readOptions)
  // a device that is offline fails at once too: a read that waits unseen looks like one that found nothing
  const query = useQuery<ApiResponse<Raw>>({
    retry: false,
    networkMode: 'always',
    refetchOnReconnect: useReadOnReturn(read.queryKey),
    ...queryOptions,
    ...read,
  })
  useFailureDialog(read.queryKey.join(), query, suppressErrorDialog)

  const { records, raw, pageInfo } = query.data ?? {}
  const shown = readOptions.deserialize === false ? raw : records
  return { ...query, records: shown as Item[] | undefined, raw, pageInfo }
}
