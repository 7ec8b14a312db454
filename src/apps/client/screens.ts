import { MessagesPage } from '../account/messages/MessagesPage'
import type { AppScreens } from '../routePlan'

/** The client portal's screens by route key; a page without one has no route yet. */
export const clientScreens: AppScreens = {
  pages: {
    messages: MessagesPage,
  },
  subMenus: {},
}
