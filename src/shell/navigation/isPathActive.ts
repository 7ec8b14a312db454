import type { RouterLocation } from '@/core/router/location'
import { matchPath } from '@/core/router/patterns'

/** Every address begins with the home page's path, so that one counts only by itself. */
export const isWithinPath = (path: string, pathname: string): boolean =>
  matchPath(path, pathname, path === '/') !== null

const readView = (search: string) => new URLSearchParams(search).get('view')

/** Whether a menu entry leads to what shows: a path that names a saved view asks for that very view. */
export function isPathActive(
  path: string,
  { pathname, search }: Pick<RouterLocation, 'pathname' | 'search'>,
  onlyExactMatch = false,
): boolean {
  if (!matchPath(path, pathname, onlyExactMatch || path === '/')) return false
  const view = readView(path.split('?')[1] ?? '')
  return !view || view === readView(search)
}

/** What a link tells assistive software: the page itself, or one above it. */
export function describeCurrent(
  path: string,
  pathname: string,
  isActive: boolean,
): 'page' | 'true' | undefined {
  if (!isActive) return undefined
  return matchPath(path, pathname) ? 'page' : 'true'
}
