/*
 * Builds the menu of one top-level page: first the part about the page itself, then a section for
 * each group of pages below it. The groups come from the route unless the caller passes its own,
 * and without a route just the groups are drawn. Each group is filtered by the same rule that
 * decides whether a page has a sub-menu at all.
 */
import styled from '@emotion/styled'
import { useAuthContext } from '@/core/auth/context'
import type { PageDefinition, RouteCategory } from '@/core/routes/definition'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { BelowHeading } from '@/ui/primitives/text/headingLevel'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { fontSize, space } from '@/ui/theme/styles'
import { toPageTitleKey, useAppTranslator, usePageTitle } from '../routes/usePageTitle'
import { MenuSectionHeading } from './MenuSectionHeading'
import { subNavigationWidth } from './measures'
import { listMenuPages } from './menuPages'
import { NavigationMenuItem } from './NavigationMenuItem'
import { PageExplanation } from './PageExplanation'

interface SubNavigationMenuProps {
  route?: PageDefinition
  categories?: readonly RouteCategory[]
}

/** The pages below a top-level page. */
export function SubNavigationMenu({ route, categories = route?.sub ?? [] }: SubNavigationMenuProps) {
  return (
    <Menu className="sub-menu">
      {route && <RoutePart route={route} />}
      <BelowHeading hasHeading={Boolean(route)}>
        {categories.map((category, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a group may have no name, and keeps its place
          <MenuSection key={index} {...category} route={route} />
        ))}
      </BelowHeading>
    </Menu>
  )
}

function RoutePart({ route }: { route: PageDefinition }) {
  const isInDrawer = useIsTouchOrSmallScreen()
  // While nobody is signed in this is false, so the explanation stays away.
  const isWorker = useAuthContext()?.user?.type === 'Worker'
  const title = usePageTitle(route.key)
  const { customSubMenu: CustomSubMenu } = route
  return (
    <>
      <PlainHeading element="h3" color={isInDrawer ? 'inherit' : 'primary'} margin={[0, 0, 1]}>
        {title}
      </PlainHeading>
      <BelowHeading>{CustomSubMenu && <CustomSubMenu route={route} />}</BelowHeading>
      {isWorker && <PageExplanation route={route} />}
      {route.showInMenu && <NavigationMenuItem item={route} onlyExactMatch />}
    </>
  )
}

/**
 * With a route, the category is the last part of a translation key: the route's title key, an @,
 * then the category. Without a route it is shown as it stands.
 */
function MenuSection({ category, pages, route }: RouteCategory & { route?: PageDefinition }) {
  const translate = useAppTranslator()
  const shownPages = listMenuPages(pages)
  // Checked after filtering, so that a group whose pages are all kept out of menus leaves no
  // heading with nothing below it.
  if (!shownPages.length) return null
  return (
    <>
      {category && (
        <MenuSectionHeading>
          {route ? translate(`${toPageTitleKey(route.key)}@${category}`) : category}
        </MenuSectionHeading>
      )}
      {shownPages.map((page) => (
        <NavigationMenuItem key={page.key} item={page} />
      ))}
    </>
  )
}

const Menu = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  width: ${subNavigationWidth}rem;
  max-width: 100%;
  padding: ${space(3)};
  font-size: ${fontSize(2)};
`
