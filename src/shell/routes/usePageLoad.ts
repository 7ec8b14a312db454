import { useCallback, useEffect, useMemo, useRef, useState } from 'react'
import type { RouteMatch } from '@/core/router/patterns'
import type { PageDefinition, PageResources } from '@/core/routes/definition'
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
  const [load, setLoad] = useState<PageLoad | undefined>(() =>
    reads.length ? undefined : { match, resources: noResources },
  )
  const [isLoading, setIsLoading] = useState(false)
  const lastRun = useRef(0)
  const lastResources = useRef(noResources)

  /** Gives the records that were read; when that fails, the page tells so and those before stay. */
  const refetch = useCallback(async () => {
    if (!reads.length) {
      setLoad((shown) => (shown?.match === match ? shown : { match, resources: noResources }))
      return noResources
    }
    const run = ++lastRun.current
    setIsLoading(true)
    const outcome = await runPageReads(reads)
    if (run === lastRun.current) {
      setLoad({ match, ...outcome })
      setIsLoading(false)
      if ('resources' in outcome) lastResources.current = outcome.resources
    }
    return 'resources' in outcome ? outcome.resources : lastResources.current
  }, [reads, match])

  useEffect(() => {
    void refetch()
    return () => {
      lastRun.current++
      setIsLoading(false)
    }
  }, [refetch])

  return { load, isLoading, refetch }
}
