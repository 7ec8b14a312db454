import { type AppScreens, onDemand } from '../routePlan'

/** The worker portal's screens by route key; a page without one has no route yet. */
export const workerScreens: AppScreens = {
  pages: {
    messages: onDemand(() => import('../account/messages/MessagesPage'), 'MessagesPage'),
  },
  subMenus: {},
}
