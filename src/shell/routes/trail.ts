import type { NavigationAction, RouterHistory } from '@/core/router/history'

/** How far elements were scrolled, by their place below the pages' container. */
export type ScrollPositions = Map<string, number>

interface Trail {
  /** How the current page was come to; nothing on the first one. */
  arrival?: Exclude<NavigationAction, 'replace'>
  scrollPositions: Map<string, ScrollPositions>
  /** The address of the link that was last followed on a page, by the page's path. */
  followedLinks: Map<string, string | null>
  /** What pages keep for who comes back to them. */
  keptValues: Map<string, unknown>
  /** Milliseconds that the latest page took until it was painted. */
  drawingTime: number
}

const trails = new WeakMap<RouterHistory, Trail>()

/** What is remembered of the pages that a history went through. */
export function getTrail(history: RouterHistory): Trail {
  const known = trails.get(history)
  if (known) return known
  const trail: Trail = {
    scrollPositions: new Map(),
    followedLinks: new Map(),
    keptValues: new Map(),
    drawingTime: 0,
  }
  trails.set(history, trail)
  history.listen((_, action) => {
    // a page that only sends on says nothing about where its visitor came from
    if (action !== 'replace') trail.arrival = action
  })
  return trail
}
