import type { PathParams } from '../router/patterns'
import type { PageDefinition } from './definition'
import { usePageRoute } from './pageRoute'
import { useRoutesContext } from './RoutesProvider'
import { type FoundRoute, resolveReference } from './reference'

/** Looks up references as the current page means them; what isn't found stays out of the result. */
export function useRouteLookup(): (reference: string, params?: PathParams) => FoundRoute {
  const { flatRoutes } = useRoutesContext()
  const page = usePageRoute()
  return (reference, params) =>
    resolveReference(
      reference,
      { flatRoutes, currentKey: page?.route.key },
      { ...page?.match.params, ...params },
    )
}

/**
 * The page and path of a reference: a full key, a key relative to this page (".", "..", ".child",
 * "..sibling") or a path. Throws when one is missing, unless the reference is optional.
 */
export function useRoute(
  reference: string,
  params?: PathParams,
  optional?: false,
): { route: PageDefinition; path: string }
export function useRoute(
  reference: string,
  params: PathParams | undefined,
  optional: boolean,
): FoundRoute | undefined
export function useRoute(reference: string, params: PathParams = {}, optional = false) {
  const found = useRouteLookup()(reference, params)
  if (!optional && !(found.route && found.path)) throw new Error(`Could not find route for "${reference}"`)
  return found.route || found.path ? found : undefined
}
