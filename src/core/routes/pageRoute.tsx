/*
 * Hands the current page's definition, route match, records and refetch function down to the
 * components inside it. PageRouteProvider puts them in a context and usePageRoute reads them,
 * giving null where no provider stands above.
 */
import { createContext, type ReactNode, useContext, useMemo } from 'react'
import type { RouteMatch } from '../router/patterns'
import type { PageDefinition, PageResources } from './definition'

interface PageRouteContextValue {
  route: PageDefinition
  match: RouteMatch
  resources: PageResources
  /** Runs the page's reads again. */
  refetch: () => Promise<PageResources>
}

export const PageRouteContext = createContext<PageRouteContextValue | null>(null)

/** The page around this screen; null outside one. */
export const usePageRoute = (): PageRouteContextValue | null => useContext(PageRouteContext)

export function PageRouteProvider({
  route,
  match,
  resources,
  refetch,
  children,
}: PageRouteContextValue & { children: ReactNode }) {
  // Keeps the same object until one of the four changes; a new one on each render would make every
  // reader of the context render again.
  const value = useMemo(() => ({ route, match, resources, refetch }), [route, match, resources, refetch])
  return <PageRouteContext value={value}>{children}</PageRouteContext>
}
