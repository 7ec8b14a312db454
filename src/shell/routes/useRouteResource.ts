import type { PageResources } from '@/core/routes/definition'
import { usePageRoute } from '@/core/routes/pageRoute'

/** What the page around a component is about: a record, or a list of them, by its name in the route. */
export const useRouteResource = <Name extends keyof PageResources>(name: Name): PageResources[Name] =>
  usePageRoute()?.resources[name]
