import { useCallback } from 'react'
import { useHistory, useLocation } from '@/core/router/context'
import type { RouterHistory } from '@/core/router/history'
import { toLocation } from '@/core/router/location'
import type { PageDefinition } from '@/core/routes/definition'
import { useRoutesContext } from '@/core/routes/RoutesProvider'
import { isSamePath } from '../subnav/subPages'
import { findEnd, findPage } from './shownLocation'

/** How many steps back an address is, for who came from there and has only been in parts of this page since. */
function countStepsBack(
  uri: string,
  history: RouterHistory,
  flatRoutes: readonly PageDefinition[],
): number | undefined {
  const { location } = history
  const target = findEnd(flatRoutes, toLocation(uri, location).pathname)
  const findPageUrl = (pathname: string) => findPage(flatRoutes, pathname)?.url ?? pathname
  const pageUrl = findPageUrl(location.pathname)
  for (let steps = 1; ; steps++) {
    const place = history.look(-steps)
    if (place && isSamePath(place.pathname, target)) return steps
    if (!place || !isSamePath(findPageUrl(place.pathname), pageUrl)) return
  }
}

/**
 * An action that goes to the page above the current one. Who came from there finds it as they left it, with its
 * filter and at the same place.
 */
export function useReturnTo(): (uri: string) => void {
  const history = useHistory()
  const { flatRoutes } = useRoutesContext()
  const { pathname } = useLocation()
  return useCallback(
    (uri) => {
      // a second tap comes too late
      if (history.location.pathname !== pathname) return
      const steps = countStepsBack(uri, history, flatRoutes)
      if (steps) history.go(-steps)
      else history.push(uri)
    },
    [history, flatRoutes, pathname],
  )
}
