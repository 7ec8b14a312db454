import { useEffect, useRef } from 'react'
import { findEarlierEdits } from '@/core/actions/runningEdits'
import { useAuthContext } from '@/core/auth/context'
import { useHistory } from '@/core/router/context'
import { usePageRoute } from '@/core/routes/pageRoute'
import type { FormOptions } from './form'

/**
 * Finds the changes of the page around a form that are still being saved. The form waits for them until it is left:
 * then it follows them no more, and its user may sign out next.
 */
export function useEarlierEdits(): NonNullable<FormOptions['findEarlierEdits']> {
  const page = usePageRoute()
  const history = useHistory()
  const authentication = useAuthContext()
  const endWait = useRef<() => void>(undefined)
  useEffect(() => () => endWait.current?.(), [])

  async function waitFor(edits: Promise<unknown>) {
    const { pathname } = history.location
    const leaving = new Promise<void>((resolve) => {
      endWait.current = resolve
    })
    await Promise.race([edits, leaving])
    // sent now, it would be a change by whoever has signed in instead
    if (authentication?.isReplaced(authentication.user)) await new Promise(() => {})
    return pathname
  }

  return () => {
    const edits = page && findEarlierEdits(page.match.url, page.refetch)
    return edits ? waitFor(edits) : undefined
  }
}
