import { matchPath } from '@/core/router/patterns'
import type { PageComponent, PageDefinition, PageRecords, RouteCategory } from '@/core/routes/definition'
import { createScreenOnDemand, type ScreenOnDemand } from '@/shell/screenOnDemand'
import type { IconName } from '@/ui/icons/iconNames'
import { sendsOnTo } from './Redirect'

/** A page as an app plans it; its screen is found by its full key. */
export interface PlannedPage extends Omit<PageDefinition, 'component' | 'code' | 'icon' | 'sub'> {
  icon?: IconName
  /** The key of the page whose screen this one shares. */
  screen?: string
  sub?: PlannedCategory[]
}

export interface PlannedCategory extends Omit<RouteCategory, 'pages'> {
  pages: PlannedPage[]
}

/** The screens of an app by the full key of their page, such as "clients.show.documents". */
export interface AppScreens {
  pages: { [key: string]: (PageComponent & { redirectTo?: string }) | ScreenOnDemand<PageRecords> }
  /** Drawn at the top of a page's sub-menu. */
  subMenus: { [key: string]: NonNullable<PageDefinition['customSubMenu']> }
}

/** A page whose code comes with the first visit: `onDemand(() => import('…/JobsIndexPage'), 'JobsIndexPage')`. */
export const onDemand = <Name extends string>(
  importModule: () => Promise<{ [name in Name]: PageComponent }>,
  name: Name,
): ScreenOnDemand<PageRecords> => createScreenOnDemand(async () => (await importModule())[name])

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
    const shown = redirectTo ? sendsOnTo(redirectTo) : screens.pages[screen ?? key]
    const code = shown && 'load' in shown ? shown : undefined
    const component = shown && 'load' in shown ? shown.Screen : shown
    if (!component || (redirectTo && !leadsSomewhere(redirectTo, sub, categories))) return []
    const customSubMenu = page.customSubMenu ?? screens.subMenus[key]
    return [
      {
        ...page,
        component,
        ...(code && { code }),
        ...('redirectTo' in component && { redirectTo: component.redirectTo }),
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
