import type { PageDefinition } from '@/core/routes/definition'

/** A page whose title depends on its records has none to show in a menu. */
const isInMenu = ({ hideFromMenu, titleParams }: PageDefinition): boolean =>
  !hideFromMenu && typeof titleParams !== 'function'

export const listMenuPages = (pages: readonly PageDefinition[]): PageDefinition[] => pages.filter(isInMenu)

export const hasMenuPages = ({ sub = [] }: PageDefinition): boolean =>
  sub.some(({ pages }) => pages.some(isInMenu))

/** Whether there is something to choose in the page's sub-menu. */
export const hasSubMenu = (page: PageDefinition): boolean =>
  Boolean(page.customSubMenu) || Boolean(page.showInMenu) || hasMenuPages(page)
