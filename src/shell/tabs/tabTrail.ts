import type { HistoryListener, NavigationAction } from '@/core/router/history'
import { type RouterLocation, toHref } from '@/core/router/location'

/** The places that one tab has been at, and the one where it is now. */
export interface TabTrail {
  readonly location: RouterLocation
  /** The place so many steps further; a negative number looks back. */
  look: (steps: number) => RouterLocation | undefined
  arrive: (location: RouterLocation, action: NavigationAction) => void
  listen: (listener: HistoryListener) => () => void
}

export function createTabTrail(first: RouterLocation): TabTrail {
  const listeners = new Set<HistoryListener>()
  let places = [first]
  let index = 0
  const isPlace = (at: number, href: string) => {
    const place = places[at]
    return place !== undefined && toHref(place) === href
  }

  /** The browser tells where it went, not how far: the nearest such place is the likely one. */
  function findNearest(href: string): number | undefined {
    for (let distance = 0; distance < places.length; distance++) {
      if (isPlace(index - distance, href)) return index - distance
      if (isPlace(index + distance, href)) return index + distance
    }
  }

  return {
    get location() {
      return places[index]!
    },
    look: (steps) => places[index + steps],
    arrive(location, action) {
      const href = toHref(location)
      if (action === 'pop') {
        const known = findNearest(href)
        // from before a reload: what lies around it isn't known
        if (known === undefined) places = [location]
        index = known ?? 0
      }
      const isNew = action === 'push' && !isPlace(index, href)
      places = isNew ? [...places.slice(0, ++index), location] : places.with(index, location)
      for (const listener of [...listeners]) listener(location, action)
    },
    listen(listener) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
  }
}
