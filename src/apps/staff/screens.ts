import type { AppScreens } from '../routePlan'

/** A page shows up in menus and gets its route once its screen stands here, such as `'clients.show': ClientPage`. */
export const staffScreens: AppScreens = { pages: {}, subMenus: {} }
