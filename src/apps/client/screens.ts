import { accountScreens } from '../account/screens'
import { type AppScreens, onDemand } from '../routePlan'
import { CalendarSubMenu } from './pages/CalendarSubMenu'

/** The client portal's screens by route key; a page without one has no route yet. */
export const clientScreens: AppScreens = {
  pages: {
    ...accountScreens,
    dashboard: onDemand(() => import('./pages/ClientDashboardPage'), 'ClientDashboardPage'),
    'calendar.timetable': onDemand(() => import('./pages/ClientTimetablePage'), 'ClientTimetablePage'),
    'calendar.shifts': onDemand(() => import('@/features/shifts/table/ShiftsTablePage'), 'ShiftsTablePage'),
    requests: onDemand(() => import('./requests/ClientRequestsPage'), 'ClientRequestsPage'),
    'requests.show': onDemand(() => import('./requests/ClientRequestPage'), 'ClientRequestPage'),
    'requests.edit': onDemand(() => import('./requests/ClientEditRequestPage'), 'ClientEditRequestPage'),
    'requests.cancel': onDemand(
      () => import('./requests/ClientCancelRequestPage'),
      'ClientCancelRequestPage',
    ),
    'requests.create': onDemand(
      () => import('@/features/shifts/create/CreateShiftsPage'),
      'CreateShiftsPage',
    ),
    'requests.optation': onDemand(() => import('./reaction/ClientOptationPage'), 'ClientOptationPage'),
    'requests.book': onDemand(() => import('./booking/ClientBookPage'), 'ClientBookPage'),
    'requests.booking-confirmation': onDemand(
      () => import('@/features/shifts/BookingConfirmationPage'),
      'BookingConfirmationPage',
    ),
    'declarations.audit': onDemand(() => import('./ClientAuditPage'), 'ClientAuditPage'),
    placements: onDemand(() => import('./pages/ClientPlacementPages'), 'ClientPlacementsPage'),
    'placements.show': onDemand(() => import('./pages/ClientPlacementPages'), 'ClientPlacementPage'),
    workers: onDemand(() => import('./pages/ClientWorkersPage'), 'ClientWorkersPage'),
    'workers.all': onDemand(() => import('./pages/ClientAllWorkersPage'), 'ClientAllWorkersPage'),
    'workers.show': onDemand(() => import('./pages/ClientWorkerPage'), 'ClientWorkerPage'),
    invoices: onDemand(() => import('./pages/ClientInvoicesPage'), 'ClientInvoicesPage'),
    'no-role': onDemand(() => import('./pages/NoRolePage'), 'NoRolePage'),
    contracts: onDemand(() => import('@/blocks/contracts/ContractsIndexPage'), 'ContractsIndexPage'),
  },
  subMenus: { calendar: CalendarSubMenu },
}
