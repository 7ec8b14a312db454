import type { AppScreens } from '../routePlan'

/** The client portal's screens by route key; a page without one has no route yet. */
export const clientScreens: AppScreens = { pages: {}, subMenus: {} }
