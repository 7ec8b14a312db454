import { type AppScreens, onDemand } from '../routePlan'

/** The client portal's screens by route key; a page without one has no route yet. */
export const clientScreens: AppScreens = {
  pages: {
    'declarations.audit': onDemand(() => import('./ClientAuditPage'), 'ClientAuditPage'),
    messages: onDemand(() => import('../account/messages/MessagesPage'), 'MessagesPage'),
  },
  subMenus: {},
}
