import { createContext, type ReactNode, useContext, useMemo, useSyncExternalStore } from 'react'
import { getAppBrowserHistory } from './appHistory'
import type { RouterHistory } from './history'
import type { RouterLocation } from './location'
import { matchPath, type RouteMatch } from './patterns'

const HistoryContext = createContext<RouterHistory | null>(null)
const HeldLocationContext = createContext<RouterLocation | null>(null)

/**
 * Gives the screens below it their history. They read and write that one only, so a pane
 * with a history of its own never moves another pane.
 */
export const Router = ({ history, children }: { history: RouterHistory; children: ReactNode }) => (
  <HistoryContext value={history}>
    <HeldLocationContext value={null}>{children}</HeldLocationContext>
  </HistoryContext>
)

/** Shows its children another location than the current one, while the page for that is on its way. */
export const HeldLocation = HeldLocationContext.Provider

/** Whether the screen still shows while the next page is on its way. */
export const useIsLeft = (): boolean => useContext(HeldLocationContext) !== null

/** The nearest router's history; dialogs and screens above every router move the page itself. */
export const useHistory = (): RouterHistory => useContext(HistoryContext) ?? getAppBrowserHistory()

export function useLocation(): RouterLocation {
  const history = useHistory()
  const current = useSyncExternalStore(history.listen, () => history.location)
  return useContext(HeldLocationContext) ?? current
}

/** What one thing about the location is now; the component is drawn again only when that changes. */
export function useLocationValue<Value extends string | boolean | undefined>(
  read: (location: RouterLocation) => Value,
): Value {
  const history = useHistory()
  const held = useContext(HeldLocationContext)
  return useSyncExternalStore(history.listen, () => read(held ?? history.location))
}

/** How the current path matches a pattern, if it does. */
export function useRouteMatch(pattern: string): RouteMatch | null {
  const { pathname } = useLocation()
  return useMemo(() => matchPath(pattern, pathname), [pattern, pathname])
}
