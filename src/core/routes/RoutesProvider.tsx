import { createContext, type ReactNode, useContext, useMemo } from 'react'
import { useAuthContext } from '../auth/context'
import type { PageDefinition } from './definition'
import { flattenRoutes, joinKeys } from './registry'

interface RoutesContextValue {
  /** The tree, with full keys. */
  routes: PageDefinition[]
  /** Every page that has a route of its own. */
  flatRoutes: PageDefinition[]
}

const noRoutes: RoutesContextValue = { routes: [], flatRoutes: [] }

export const RoutesContext = createContext<RoutesContextValue>(noRoutes)

export const useRoutesContext = (): RoutesContextValue => useContext(RoutesContext)

/** Registers an app's pages while someone is signed in. */
export function RoutesProvider({ routes, children }: { routes: PageDefinition[]; children: ReactNode }) {
  const isSignedIn = Boolean(useAuthContext()?.user)
  const value = useMemo(() => {
    if (!isSignedIn) return noRoutes
    const registered = joinKeys(routes)
    return { routes: registered, flatRoutes: flattenRoutes(registered) }
  }, [routes, isSignedIn])
  return <RoutesContext value={value}>{children}</RoutesContext>
}
