import { type AppScreens, onDemand } from '../routePlan'

/** The worker portal's screens by route key; a page without one has no route yet. */
export const workerScreens: AppScreens = {
  pages: {
    declarations: onDemand(
      () => import('./declarations/WorkerDeclarationsIndexPage'),
      'WorkerDeclarationsIndexPage',
    ),
    'declarations.declare': onDemand(() => import('./declarations/DeclarationPages'), 'DeclareShiftsPage'),
    'declarations.declared-shifts': onDemand(
      () => import('./declarations/DeclarationPages'),
      'DeclaredShiftsPage',
    ),
    'declarations.placement': onDemand(
      () => import('./declarations/DeclarationPages'),
      'PlacementDeclarePage',
    ),
    'declarations.audit-declarations': onDemand(() => import('./WorkerAuditPage'), 'WorkerAuditPage'),
    messages: onDemand(() => import('../account/messages/MessagesPage'), 'MessagesPage'),
  },
  subMenus: {},
}
