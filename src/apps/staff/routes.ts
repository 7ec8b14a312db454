/*
 * Joins the page plans of the staff app's sections into one route tree. Sections that need no
 * settings are constants, while those for workers and administration are built from flags.
 * useStaffRoutes reads the flags and the profile route through hooks, staffAppRoutes puts the
 * plans in order, and buildRoutes combines them with staffScreens.
 */
import { useMemo } from 'react'
import type { PageDefinition } from '@/core/routes/definition'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useInvoiceRecipients } from '@/domain/finance/useInvoiceRecipients'
import { useSelfBillingSettings } from '@/domain/finance/useSelfBillingSettings'
import { messagesRoute, useMyProfileRoutes } from '../account/routes'
import { idParameter } from '../routeParameters'
import { buildRoutes, type PlannedPage } from '../routePlan'
import { buildAdministrationRoute } from './routes/administration'
import { clientsRouteGroup } from './routes/clients'
import { jobsRouteGroup } from './routes/jobs'
import { poolsRouteGroup } from './routes/pools'
import { settingsRouteGroup } from './routes/settings'
import { shiftsRouteGroup } from './routes/shifts'
import { buildWorkersRoute } from './routes/workers'
import { staffScreens } from './screens'

/**
 * The root address has no content of its own: it redirects to the dashboard, which is why menu and
 * breadcrumb both leave it out.
 */
const homeRoute: PlannedPage = {
  key: 'home',
  path: '/',
  icon: 'home',
  redirectTo: staffRoutes.dashboard,
  hideFromMenu: true,
  hideFromBreadcrumb: true,
}

const dashboardRouteGroup: PlannedPage = {
  key: 'dashboard',
  path: staffRoutes.dashboard,
  icon: 'clipboard-list',
  customSubMenu: () => null,
}

const newTabPage: PlannedPage = {
  key: 'dashboard.new-tab',
  path: staffRoutes.newTab,
  icon: 'plus-circle',
  hideFromMenu: true,
}

/** Links that a worker or client was sent, or copied for the agency. */
const portalAddressPage: PlannedPage = {
  key: 'portal-address',
  path: '/:portal(aanvragen|agenda|beschikbaarheid|plaatsingen|urgente-oproep|uren|zoek-werk)/:rest(.*)',
  hideFromMenu: true,
}

/**
 * `param` must equal the name given to idParameter, here 'configId', or the configuration's id
 * can't be found in the address.
 */
const reportsPage: PlannedPage = {
  key: 'reports',
  path: staffRoutes.reports.index,
  icon: 'file-excel',
  sub: [
    {
      pages: [
        {
          key: 'generate',
          path: staffRoutes.reports.generate(idParameter('configId')),
          icon: 'file-excel',
          hideFromMenu: true,
          syncModel: { resource: 'reportConfigurations', param: 'configId', as: 'reportConfiguration' },
        },
      ],
    },
  ],
}

/**
 * What staffAppRoutes has to be told. It calls no hooks itself, so it can also be used outside a
 * component. Either flag is enough for buildWorkersRoute to get true, while
 * buildAdministrationRoute looks at self-billing alone.
 */
interface StaffAppFacts {
  offersSelfBilling: boolean
  workersReceiveInvoices: boolean
  myProfileRoute: PlannedPage
}

/** Every page of the staff app, in the order of its menu. */
export const staffAppRoutes = ({
  offersSelfBilling,
  workersReceiveInvoices,
  myProfileRoute,
}: StaffAppFacts): PlannedPage[] => [
  homeRoute,
  dashboardRouteGroup,
  newTabPage,
  shiftsRouteGroup,
  jobsRouteGroup,
  buildWorkersRoute(offersSelfBilling || workersReceiveInvoices),
  poolsRouteGroup,
  clientsRouteGroup,
  buildAdministrationRoute(offersSelfBilling),
  reportsPage,
  settingsRouteGroup,
  myProfileRoute,
  messagesRoute,
  portalAddressPage,
]

/** The staff app's route tree. */
export function useStaffRoutes(): PageDefinition[] {
  const { isEnabled: offersSelfBilling } = useSelfBillingSettings()
  const { workerReceivesInvoices: workersReceiveInvoices } = useInvoiceRecipients()
  const myProfileRoute = useMyProfileRoutes()
  // Dependencies are compared by identity, so a new profile route object rebuilds the whole tree
  // even if its content is the same.
  return useMemo(
    () =>
      buildRoutes(
        staffAppRoutes({ offersSelfBilling, workersReceiveInvoices, myProfileRoute }),
        staffScreens,
      ),
    [offersSelfBilling, workersReceiveInvoices, myProfileRoute],
  )
}
