/*
 * Describes the pages of the worker portal and turns them into its route tree. The constants hold
 * the fixed part: keys, paths, icons and how a page shows in the menu. workerPortalRoutes puts
 * them in order and leaves out or hides what doesn't apply, and useWorkerRoutes gathers the facts
 * for that from settings, the store and the API. buildRoutes then joins the plan with the screens,
 * which are listed under the same keys, so a key that changes here has to change there too.
 */
import { useMemo } from 'react'
import { useApiQuery } from '@/core/actions/useApiQuery'
import type { PageDefinition } from '@/core/routes/definition'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { useSyncResource } from '@/core/store/readers'
import { useInvoiceRecipients } from '@/domain/finance/useInvoiceRecipients'
import { useSelfBillingSettings } from '@/domain/finance/useSelfBillingSettings'
import { useAuthenticatedWorker } from '@/domain/workers/useAuthenticatedWorker'
import { modelIcons } from '@/ui/icons/modelIcons'
import { messagesRoute, signupWelcomeRedirect, useMyProfileRoutes } from '../account/routes'
import { idParameter } from '../routeParameters'
import { buildRoutes, type PlannedPage } from '../routePlan'
import { workerScreens } from './screens'

const { findWork, calendar, availability, declarations, administration } = workerAppRoutes

/**
 * Borrows the screen of the dashboard, as no screen is listed under its own key. It stays out of
 * the menu, where the dashboard already has an entry.
 */
const homeRoute: PlannedPage = {
  key: 'home',
  path: '/',
  icon: 'home',
  screen: 'dashboard',
  hideFromMenu: true,
}

const dashboardRoute: PlannedPage = {
  key: 'dashboard',
  path: workerAppRoutes.dashboard,
  icon: 'house-user',
  showInBottomBar: true,
}

/**
 * The screens of the pages below are listed under both keys joined by a dot, as in
 * 'find-work.details'. These pages are hidden from the menu because their paths need an id or a
 * selection.
 */
const findWorkRoute: PlannedPage = {
  key: 'find-work',
  path: findWork.index,
  icon: 'search',
  showInBottomBar: true,
  sub: [
    {
      pages: [
        { key: 'for-shift', path: findWork.forShift(idParameter()), hideFromMenu: true },
        { key: 'details', path: findWork.details(':selection'), hideFromMenu: true },
        {
          key: 'shift-alert',
          path: workerAppRoutes.shiftAlerts.show(idParameter()),
          icon: modelIcons.shiftAlert.icon,
          hideFromMenu: true,
          syncModel: { resource: 'shiftAlerts', as: 'shiftAlert' },
        },
      ],
    },
  ],
}

/**
 * The name of the parameter matters: the page of a single shift reads it as params.shift and turns
 * it into a number.
 */
const calendarRoute: PlannedPage = {
  key: 'calendar',
  path: calendar.index,
  icon: 'calendar-alt',
  showInBottomBar: true,
  sub: [
    {
      pages: [{ key: 'shift', path: calendar.shift(':shift'), icon: 'calendar-day', hideFromMenu: true }],
    },
  ],
}

/**
 * The update page is planned by its bare path. The request, or the chosen period, comes as a query
 * in the address and plays no part in matching the route.
 */
const availabilityRoute: PlannedPage = {
  key: 'availability',
  path: availability.index,
  icon: modelIcons.availability.icon,
  showInBottomBar: false,
  sub: [
    {
      pages: [{ key: 'update', path: availability.update(), icon: modelIcons.availability.icon }],
    },
  ],
}

/**
 * Whether it shows in the menu is added in workerPortalRoutes, as that depends on the worker.
 */
const invoicesRoute: PlannedPage = {
  key: 'invoices',
  path: administration.invoices.index,
  icon: modelIcons.invoice.icon,
}

/**
 * The placement page is the one hidden from the menu here, since its path needs the id of a
 * placement.
 */
const declarationsRoute: PlannedPage = {
  key: 'declarations',
  path: declarations.index,
  icon: 'clock',
  showInBottomBar: true,
  sub: [
    {
      pages: [
        { key: 'declare', path: declarations.declare, icon: 'clock' },
        { key: 'declared-shifts', path: declarations.declaredShifts, icon: modelIcons.declaration.icon },
        { key: 'audit-declarations', path: declarations.auditDeclarations, icon: 'marker' },
        {
          key: 'placement',
          path: declarations.placement(idParameter()),
          icon: 'calendar-plus',
          hideFromMenu: true,
          syncModel: { resource: 'placements', as: 'placement' },
        },
      ],
    },
  ],
}

/**
 * Joins the routes when the store holds at least one contract.
 */
const contractsRoute: PlannedPage = {
  key: 'contracts',
  path: administration.contracts.index,
  icon: modelIcons.contract.icon,
}

/**
 * One favourable fact is enough for the page. With wantsSelfBilling true and the other two false
 * there is none; if the worker doesn't want self-billing, the page is there whatever the others
 * say.
 */
interface InvoiceFacts {
  offersSelfBilling: boolean
  /** The worker's own choice. */
  wantsSelfBilling: boolean
  workersReceiveInvoices: boolean
}

/** Only a worker who waits for self-billing that nobody offers has no invoices to look at. */
export const hasInvoicesPage = ({
  offersSelfBilling,
  wantsSelfBilling,
  workersReceiveInvoices,
}: InvoiceFacts): boolean => offersSelfBilling || !wantsSelfBilling || workersReceiveInvoices

interface WorkerAppFacts {
  /** Nothing while that isn't known: a link to them leads there all the same. */
  hasInvoices: boolean | undefined
  /**
   * Unlike hasInvoices this has no unknown state: without contracts the route is left out
   * altogether.
   */
  hasContracts: boolean
  myProfileRoute: PlannedPage
}

/** Every page of the worker portal, in the order of its menu. */
export const workerPortalRoutes = ({
  hasInvoices,
  hasContracts,
  myProfileRoute,
}: WorkerAppFacts): PlannedPage[] => [
  homeRoute,
  dashboardRoute,
  findWorkRoute,
  calendarRoute,
  availabilityRoute,
  ...(hasInvoices === false ? [] : [{ ...invoicesRoute, hideFromMenu: !hasInvoices }]),
  declarationsRoute,
  ...(hasContracts ? [contractsRoute] : []),
  myProfileRoute,
  messagesRoute,
  signupWelcomeRedirect,
]

/** The worker portal's route tree. */
export function useWorkerRoutes(): PageDefinition[] {
  const worker = useAuthenticatedWorker()
  // Answers from settings alone whether the worker gets invoices now; earlier invoices are looked
  // up separately.
  const getsInvoices = hasInvoicesPage({
    offersSelfBilling: useSelfBillingSettings().isEnabled,
    wantsSelfBilling: Boolean(worker.self_billing_is_enabled),
    workersReceiveInvoices: useInvoiceRecipients().workerReceivesInvoices,
  })
  // those that were made before the agency chose otherwise stay the worker's own
  const earlier = useApiQuery('/resources/worker_invoices', { pageSize: 1 }, { enabled: !getsInvoices }, true)
  // Has three outcomes. It is true when the settings say so or an earlier invoice is found, false
  // when the answer is an empty list, and undefined while there are no records yet. On undefined
  // the route exists but is hidden from the menu; on false it is dropped.
  const hasInvoices = getsInvoices || (earlier.records && earlier.records.length > 0)
  const hasContracts = useSyncResource('contracts').length > 0
  const myProfileRoute = useMyProfileRoutes()
  // Keeps the same tree until one of the three facts changes, so an ordinary render doesn't build
  // the routes anew.
  return useMemo(
    () => buildRoutes(workerPortalRoutes({ hasInvoices, hasContracts, myProfileRoute }), workerScreens),
    [hasInvoices, hasContracts, myProfileRoute],
  )
}
