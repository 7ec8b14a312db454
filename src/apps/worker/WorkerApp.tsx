import type { ReactNode } from 'react'
import { RoutesProvider } from '@/core/routes/RoutesProvider'
import { ShiftInspectorProvider } from '@/features/shifts/inspector/ShiftInspectorProvider'
import { loadPageAt } from '@/shell/routes/shownLocation'
import { buildMyProfileRoute } from '../account/routes'
import { buildAppRoutes } from '../routePlan'
import { useWorkerRoutes, workerPortalRoutes } from './routes'
import { workerScreens } from './screens'

/** The worker's pages, for the frame in which they show. */
const WorkerApp = ({ children }: { children: ReactNode }) => (
  <RoutesProvider routes={useWorkerRoutes()}>
    <ShiftInspectorProvider>{children}</ShiftInspectorProvider>
  </RoutesProvider>
)

const allPages = () =>
  workerPortalRoutes({
    hasInvoices: true,
    hasContracts: true,
    myProfileRoute: buildMyProfileRoute({ userType: 'Worker', isWorker: true }),
  })

export const loadPage = (pathname: string) => loadPageAt(buildAppRoutes(allPages(), workerScreens), pathname)

export default WorkerApp
