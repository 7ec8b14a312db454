import { buildPath, matchPath, type PathParams } from '../router/patterns'
import type { PageDefinition } from './definition'

export interface FoundRoute {
  route?: PageDefinition
  path?: string
}

interface Surroundings {
  flatRoutes: PageDefinition[]
  /** The full key of the page that refers; none outside a page. */
  currentKey: string | undefined
}

/** The full key that ".", "..", ".child" or "..sibling" means on a page. */
function resolveRelativeKey(reference: string, currentKey: string): string {
  const parts = reference.slice(1).split('.')
  const parents = currentKey.split('.')
  while (parts.length > 1 && parts[0] === '') {
    parts.shift()
    parents.pop()
  }
  return [...parents, ...parts.filter(Boolean)].join('.')
}

/** What a reference points at: a relative or full key, or a path when it begins with "/". */
export function resolveReference(
  reference: string,
  { flatRoutes, currentKey }: Surroundings,
  params: PathParams,
): FoundRoute {
  if (reference.startsWith('/')) {
    return { route: flatRoutes.find(({ path }) => matchPath(path, reference)), path: reference }
  }
  if (reference.startsWith('.') && currentKey === undefined) {
    throw new Error('You can only use relative routes within a Page')
  }
  const key = reference.startsWith('.') ? resolveRelativeKey(reference, currentKey ?? '') : reference
  const route = flatRoutes.find((page) => page.key === key)
  return { route, path: route && buildPath(route.path, params) }
}
