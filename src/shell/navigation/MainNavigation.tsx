import type { PageDefinition } from '@/core/routes/definition'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { DrawerNavigation } from './DrawerNavigation'
import { RailNavigation } from './RailNavigation'

/** The top-level pages in a rail, with the sub-menu of one of them beside it. */
export function MainNavigation({ pages }: { pages: PageDefinition[] }) {
  const Navigation = useIsTouchOrSmallScreen() ? DrawerNavigation : RailNavigation
  return <Navigation pages={pages} />
}
