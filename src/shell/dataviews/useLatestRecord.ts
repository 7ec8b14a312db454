import { useApiQuery } from '@/core/actions/useApiQuery'
import type { PlatformRecord } from '@/core/store/record'
import { useIsOnScreen } from './useIsOnScreen'

/** Milliseconds from one look to the next at what someone edits and no sync tells of. */
export const readEvery = 10_000

/**
 * A record that is being edited, as it is now. For those that the store doesn't hold: no sync tells what a
 * colleague saves, so it is looked up now and then.
 */
export function useLatestRecord<Model extends PlatformRecord>(resource: string, opened: Model): Model {
  const enabled = useIsOnScreen()
  const uri = `/resources/${resource}/${opened.id}`
  const options = { enabled, refetchInterval: readEvery, gcTime: 0 }
  const { records } = useApiQuery<Model>(uri, { isToldBySender: true }, options, true)
  return records?.[0] ?? opened
}
