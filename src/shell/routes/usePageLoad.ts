import { useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import type { RouteMatch } from '@/core/router/patterns'
import type { PageDefinition, PageResources } from '@/core/routes/definition'
import { useChange } from '@/core/util/useChange'
import { useStateRef } from '@/core/util/useStateRef'
import { listPageReads, type PageReadOutcome, runPageReads } from './pageReads'

/** A finished load, with the address that it was for. */
type PageLoad = { match: RouteMatch } & PageReadOutcome

const noResources: PageResources = {}

/**
 * What a page shows: the last load that finished and wasn't overtaken by a newer one. So a page keeps its
 * old address and records until those of the next are all there. Nothing before the first.
 */
export function usePageLoad({ fetch, fetchMany }: PageDefinition, match: RouteMatch) {
  const reads = useMemo(() => listPageReads({ fetch, fetchMany }, match.params), [fetch, fetchMany, match])
  const feedback = useFeedback()
  const [load, setLoad, latestLoad] = useStateRef<PageLoad | undefined>(
    reads.length ? undefined : { match, resources: noResources },
  )
  const [isLoading, setIsLoading] = useState(false)
  const [refetchError, setRefetchError] = useState<unknown>()
  useChange(refetchError, (error) => void feedback?.showError(error))
  const lastRun = useRef(0)

  /** Gives the records that were read. When that fails, a page that shows stays, with all that was typed in it. */
  const refetch = useCallback(async () => {
    if (!reads.length) {
      setLoad((shown) => (shown?.match === match ? shown : { match, resources: noResources }))
      return noResources
    }
    const run = ++lastRun.current
    setIsLoading(true)
    let outcome = await runPageReads(reads)
    const { current } = latestLoad
    const shown = current?.match === match && 'resources' in current ? current.resources : undefined
    // a form that is sent with old records undoes what others have changed
    if (shown && 'error' in outcome) outcome = await runPageReads(reads)
    if (run === lastRun.current) {
      setIsLoading(false)
      if (shown && 'error' in outcome) setRefetchError(outcome.error)
      else setLoad({ match, ...outcome })
    }
    return 'resources' in outcome ? outcome.resources : (shown ?? noResources)
  }, [reads, match, latestLoad, setLoad])

  useEffect(() => {
    void refetch()
    return () => {
      lastRun.current++
      setIsLoading(false)
    }
  }, [refetch])

  // whoever was left during a save asks for the page that is here now: theirs would take its place
  const latest = useRef(refetch)
  useLayoutEffect(() => {
    latest.current = refetch
  }, [refetch])
  const refetchShown = useCallback(() => latest.current(), [])

  return { load, isLoading, refetch: refetchShown }
}
