import type { RouterHistory } from '@/core/router/history'
import {
  type LocationState,
  type NavigationTarget,
  type RouterLocation,
  toLocation,
} from '@/core/router/location'
import type { TabTrail } from './tabTrail'

export const withTab = (location: RouterLocation, tabId: string): RouterLocation => ({
  ...location,
  state: { ...location.state, tabId },
})

interface Surroundings {
  trail: TabTrail
  /** The page's own history. */
  browser: RouterHistory
  isShown: () => boolean
  /** Told where a step through the browser's history has to end. */
  onStep: (place: RouterLocation | undefined) => void
}

/**
 * The history that a tab's screens navigate with. While the tab shows they move the browser, which moves
 * the tab; in a hidden tab they move that tab alone.
 */
export function createTabHistory(
  id: string,
  { trail, browser, isShown, onStep }: Surroundings,
): RouterHistory {
  const navigate = (action: 'push' | 'replace') => (target: NavigationTarget, state?: LocationState) => {
    const location = toLocation(target, trail.location, state)
    const tabId = location.state?.tabId ?? id
    if (tabId !== id || isShown()) browser[action](withTab(location, tabId))
    else trail.arrive(location, action)
  }
  return {
    get location() {
      return trail.location
    },
    get canGoBack() {
      return trail.look(-1) !== undefined || (isShown() && browser.canGoBack)
    },
    look: trail.look,
    push: navigate('push'),
    replace: navigate('replace'),
    go(steps) {
      const place = trail.look(steps)
      if (isShown()) {
        onStep(place && withTab(place, id))
        browser.go(steps)
      } else if (place) trail.arrive(place, 'pop')
    },
    listen: trail.listen,
    block: (blocker) =>
      browser.block((location, ...step) =>
        location.state?.tabId === id ? blocker(location, ...step) : undefined,
      ),
    guardFirstPage: browser.guardFirstPage,
  }
}
