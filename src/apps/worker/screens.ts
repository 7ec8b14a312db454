import { MessagesPage } from '../account/messages/MessagesPage'
import type { AppScreens } from '../routePlan'

/** The worker portal's screens by route key; a page without one has no route yet. */
export const workerScreens: AppScreens = {
  pages: {
    messages: MessagesPage,
  },
  subMenus: {},
}
