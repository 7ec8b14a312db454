import { matchPath } from '@/core/router/patterns'
import type { PageComponent, PageDefinition, RouteCategory } from '@/core/routes/definition'
import type { IconName } from '@/ui/icons/iconNames'
import { Redirect } from './Redirect'

/** A page as an app plans it; its screen is found by its full key. */
export interface PlannedPage extends Omit<PageDefinition, 'component' | 'icon' | 'sub'> {
  icon?: IconName
  /** In place of a screen: where the page sends everyone on to. */
  redirectTo?: string
  /** The key of the page whose screen this one shares. */
  screen?: string
  sub?: PlannedCategory[]
}

export interface PlannedCategory extends Omit<RouteCategory, 'pages'> {
  pages: PlannedPage[]
}

/** The screens of an app by the full key of their page, such as "clients.show.documents". */
export interface AppScreens {
  pages: { [key: string]: PageComponent }
  /** Drawn at the top of a page's sub-menu. */
  subMenus: { [key: string]: NonNullable<PageDefinition['customSubMenu']> }
}

/** Whether a page that only sends on leads to one of its own pages that is there. */
const leadsSomewhere = (target: string, sub: PlannedCategory[] | undefined, built: RouteCategory[]) =>
  !sub || built.some(({ pages }) => pages.some(({ path }) => path === target))

/** The planned pages that have a screen, with everything below them; a group without any goes too. */
export function buildRoutes(plan: PlannedPage[], screens: AppScreens, parentKey?: string): PageDefinition[] {
  return plan.flatMap(({ screen, redirectTo, sub, ...page }) => {
    const key = parentKey === undefined ? page.key : `${parentKey}.${page.key}`
    const categories = (sub ?? [])
      .map((category) => ({ ...category, pages: buildRoutes(category.pages, screens, key) }))
      .filter(({ pages }) => pages.length > 0)
    const component = redirectTo ? () => <Redirect to={redirectTo} /> : screens.pages[screen ?? key]
    if (!component || (redirectTo && !leadsSomewhere(redirectTo, sub, categories))) return []
    const customSubMenu = page.customSubMenu ?? screens.subMenus[key]
    return [
      {
        ...page,
        component,
        ...(customSubMenu && { customSubMenu }),
        ...(categories.length > 0 && { sub: categories }),
      },
    ]
  })
}

/** The page to open with: the first of the menu, else the first that needs no parameters. */
function findOpeningPage(plan: PlannedPage[], routes: PageDefinition[]): PageDefinition | undefined {
  const sendsOn = (key: string) => plan.some((page) => page.key === key && page.redirectTo)
  return (
    routes.find(({ hideFromMenu }) => !hideFromMenu) ??
    routes.find(({ key, path }) => path !== '/' && !path.includes(':') && !sendsOn(key))
  )
}

/** An app's whole tree. It opens with another page when its own start page isn't there. */
export function buildAppRoutes(plan: PlannedPage[], screens: AppScreens): PageDefinition[] {
  const routes = buildRoutes(plan, screens)
  const start = plan.find(({ path }) => path === '/')?.redirectTo ?? '/'
  const hasStart = (pages: { path: string }[]) =>
    pages.some(({ path }) => (start === '/' ? path === '/' : path !== '/' && matchPath(path, start, false)))
  const opening = findOpeningPage(plan, routes)
  // a start that was never planned tells someone without any role that there is nothing to see
  if (!opening || !hasStart(plan) || hasStart(routes)) return routes
  const sendOn = (page: PlannedPage) => ({ ...page, redirectTo: opening.path, hideFromMenu: true })
  return buildRoutes(
    plan.map((page) => (page.path === '/' || page.path === start ? sendOn(page) : page)),
    screens,
  )
}
