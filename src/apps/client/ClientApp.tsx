/*
 * Frames the client's pages with their routes and the shift inspector, and offers loadPage to load
 * the page at a path without rendering the app. The frame takes its routes from a hook, loadPage
 * from a fixed set with every permission on.
 */
import type { ReactNode } from 'react'
import { RoutesProvider } from '@/core/routes/RoutesProvider'
import { ShiftInspectorProvider } from '@/features/shifts/inspector/ShiftInspectorProvider'
import { loadPageAt } from '@/shell/routes/shownLocation'
import { buildMyProfileRoute } from '../account/routes'
import { useSyncOnMount } from '../portal/useSyncOnMount'
import { buildRoutes } from '../routePlan'
import { clientPortalRoutes, useClientRoutes } from './routes'
import { clientScreens } from './screens'

/** The client's pages, for the frame in which they show. */
function ClientApp({ children }: { children: ReactNode }) {
  useSyncOnMount()
  return (
    <RoutesProvider routes={useClientRoutes()}>
      <ShiftInspectorProvider>{children}</ShiftInspectorProvider>
    </RoutesProvider>
  )
}

/**
 * No user is asked for here, so a path that only some contacts have can be matched as well.
 */
const allPages = () =>
  clientPortalRoutes({
    isViewer: true,
    isFinancialContact: true,
    isApprover: true,
    canSeeContracts: true,
    placements: [],
    today: '',
    myProfileRoute: buildMyProfileRoute({ userType: 'Client', isWorker: false }),
  })

/** @public */
export const loadPage = (pathname: string) => loadPageAt(buildRoutes(allPages(), clientScreens), pathname)

export default ClientApp
