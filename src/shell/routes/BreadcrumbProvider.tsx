import { createContext, type ReactNode, useContext, useMemo } from 'react'
import { useLocation } from '@/core/router/context'
import { buildPath, type RouteParams } from '@/core/router/patterns'
import type { PageDefinition } from '@/core/routes/definition'
import { usePageRoute } from '@/core/routes/pageRoute'
import { useRoutesContext } from '@/core/routes/RoutesProvider'
import { isSamePath } from '../subnav/subPages'
import { findEnd } from './shownLocation'

export interface BreadcrumbItem {
  routeKey: string
  uri: string
  /** By default the title of the page with this key. */
  title?: string
}

export interface BreadcrumbsValue {
  items: readonly BreadcrumbItem[]
  /** The pages that the items were made from; appended items have none. */
  routes: readonly PageDefinition[]
}

const BreadcrumbContext = createContext<BreadcrumbsValue | null>(null)

/** The way to the current page; null outside a provider. */
export const useBreadcrumbs = (): BreadcrumbsValue | null => useContext(BreadcrumbContext)

const folderOf = (path: string) => path.replace(/\/[^/]*$/, '')

/** Of paths without parameters; a pattern for each of hundreds of pages takes long to build. */
const isWithin = (path: string, pathname: string): boolean => `${pathname}/`.startsWith(`${path}/`)

/** The pages above an address that can be gone to without knowing a record. */
const findParentRoutes = (flatRoutes: readonly PageDefinition[], pathname: string): PageDefinition[] =>
  flatRoutes.filter(
    ({ path, titleParams, hideFromBreadcrumb }) =>
      path !== '/' &&
      !path.includes(':') &&
      typeof titleParams !== 'function' &&
      !hideFromBreadcrumb &&
      folderOf(path) !== folderOf(pathname) &&
      isWithin(path, pathname) &&
      !isSamePath(findEnd(flatRoutes, path), pathname),
  )

function toItem({ key, path }: PageDefinition, params: RouteParams): BreadcrumbItem {
  const uri = buildPath(path, params)
  if (uri === undefined) console.warn('Error generating path for parent route', path)
  return { routeKey: key, uri: uri ?? '/' }
}

interface BreadcrumbProviderProps {
  /** In place of the pages above the current address. */
  routes?: readonly PageDefinition[]
  /** Items after those of the pages. */
  append?: readonly BreadcrumbItem[]
  children: ReactNode
}

export function BreadcrumbProvider({ routes: given, append, children }: BreadcrumbProviderProps) {
  const { flatRoutes } = useRoutesContext()
  const { pathname } = useLocation()
  const outerRoutes = useBreadcrumbs()?.routes
  const params = usePageRoute()?.match.params
  const value = useMemo(() => {
    const routes = given ?? outerRoutes ?? findParentRoutes(flatRoutes, pathname)
    return { routes, items: [...routes.map((route) => toItem(route, params ?? {})), ...(append ?? [])] }
  }, [given, outerRoutes, flatRoutes, pathname, params, append])
  return <BreadcrumbContext value={value}>{children}</BreadcrumbContext>
}
