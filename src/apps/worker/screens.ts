import { accountScreens } from '../account/screens'
import { type AppScreens, onDemand } from '../routePlan'

/** The worker portal's screens by route key; a page without one has no route yet. */
export const workerScreens: AppScreens = {
  pages: {
    ...accountScreens,
    dashboard: onDemand(() => import('./pages/WorkerDashboardPage'), 'WorkerDashboardPage'),
    'find-work': onDemand(() => import('./find-work/FindWorkIndexPage'), 'FindWorkIndexPage'),
    'find-work.for-shift': onDemand(() => import('./find-work/FindWorkForShiftPage'), 'FindWorkForShiftPage'),
    'find-work.details': onDemand(() => import('./find-work/FindWorkDetailsPage'), 'FindWorkDetailsPage'),
    'find-work.shift-alert': onDemand(() => import('./find-work/ShiftAlertPage'), 'ShiftAlertPage'),
    calendar: onDemand(() => import('./pages/CalendarPages'), 'WorkerCalendarPage'),
    'calendar.shift': onDemand(() => import('./pages/CalendarPages'), 'WorkerCalendarShiftPage'),
    availability: onDemand(() => import('./pages/AvailabilityPages'), 'AvailabilityIndexPage'),
    'availability.update': onDemand(() => import('./pages/AvailabilityPages'), 'AvailabilityUpdatePage'),
    invoices: onDemand(() => import('./pages/WorkerInvoicesPage'), 'WorkerInvoicesPage'),
    contracts: onDemand(() => import('@/blocks/contracts/ContractsIndexPage'), 'ContractsIndexPage'),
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
  },
  subMenus: {},
}
