import type { PageComponent, PageDefinition, PageRecords, RouteCategory } from '@/core/routes/definition'
import { createScreenOnDemand, type ScreenOnDemand } from '@/shell/screenOnDemand'
import type { IconName } from '@/ui/icons/iconNames'
import { Redirect } from './Redirect'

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

/** The title needs what only the screen knows, so menus and the search leave the page out. */
export const titledByScreen = { titleParams: () => ({}) }

/** The screens of an app by the full key of their page, such as "clients.show.documents". */
export interface AppScreens {
  pages: { [key: string]: PageComponent | ScreenOnDemand<PageRecords> }
  /** Drawn at the top of a page's sub-menu. */
  subMenus: { [key: string]: NonNullable<PageDefinition['customSubMenu']> }
}

/** A page whose code comes with the first visit: `onDemand(() => import('…/JobsIndexPage'), 'JobsIndexPage')`. */
export const onDemand = <Name extends string>(
  importModule: () => Promise<{ [name in Name]: PageComponent }>,
  name: Name,
): ScreenOnDemand<PageRecords> => createScreenOnDemand(async () => (await importModule())[name])

/** An app's tree of pages, each with its screen. */
export const buildRoutes = (plan: PlannedPage[], screens: AppScreens, parentKey?: string): PageDefinition[] =>
  plan.map(({ screen, redirectTo, sub, ...page }) => {
    const key = parentKey === undefined ? page.key : `${parentKey}.${page.key}`
    const shown = redirectTo ? () => <Redirect to={redirectTo} /> : screens.pages[screen ?? key]
    if (!shown) throw new Error(`The page ${key} has no screen`)
    const customSubMenu = page.customSubMenu ?? screens.subMenus[key]
    return {
      ...page,
      ...('load' in shown ? { component: shown.Screen, code: shown } : { component: shown }),
      ...(redirectTo && { redirectTo }),
      ...(customSubMenu && { customSubMenu }),
      ...(sub && {
        sub: sub.map((category) => ({ ...category, pages: buildRoutes(category.pages, screens, key) })),
      }),
    }
  })
