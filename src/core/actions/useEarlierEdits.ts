import { useStore } from 'jotai'
import { useEffect, useRef } from 'react'
import { useAuthContext } from '../auth/context'
import { useHistory } from '../router/context'
import { usePageRoute } from '../routes/pageRoute'
import { useSyncContext } from '../store/context'
import { useStoreCatchUp } from '../store/storeValue'
import { findEarlierEdits, runCatchUp } from './runningEdits'
import { holdPageFor } from './waitingForms'

/**
 * Finds the changes of the page around a form that are still being saved. The form waits for them, and its page for the
 * form, but not for long. Once it is gone it follows them no more, and its user may sign out next.
 */
export function useEarlierEdits(): () => Promise<string> | undefined {
  const page = usePageRoute()
  const history = useHistory()
  const authentication = useAuthContext()
  const records = useSyncContext()
  const isOutdatedAtom = records?.isOutdatedAtom
  const store = useStore()
  const catchUp = useStoreCatchUp()
  const endWait = useRef<() => void>(undefined)
  useEffect(() => () => endWait.current?.(), [])

  async function waitFor(edits: Promise<unknown>) {
    const { pathname } = history.location
    const leaving = new Promise<void>((resolve) => {
      endWait.current = resolve
    })
    const wait = Promise.race([edits, leaving])
    void holdPageFor(history, wait)
    await wait
    // sent now, it would be a change by whoever has signed in instead
    if (authentication?.isReplaced(authentication.user)) await new Promise(() => {})
    return pathname
  }

  /** After a sync that failed, as the first one on a new connection may, the records lack what others have saved. */
  const isOutdated = () => Boolean(navigator.onLine && isOutdatedAtom && store.get(isOutdatedAtom))

  return () => {
    // a window over the pages, as the one of a shift, has no page of its own; nor has a sign-in screen, without records
    if (!page && !records) return undefined
    if (records && isOutdated()) void runCatchUp(records.sync)
    const edits = findEarlierEdits(page?.match.url, async () => {
      if (isOutdated()) await records?.sync()
      await page?.refetch()
      // whoever went on in another tab would send what shows there still
      catchUp()
    })
    return edits ? waitFor(edits) : undefined
  }
}
