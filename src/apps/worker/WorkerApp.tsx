/*
 * Registers the worker's routes and wraps the pages in the providers they draw on, all for the
 * worker who is signed in. The default export and loadPage are both read from this module by the
 * role's entry, so page code can be fetched by address before the component has rendered.
 */
import type { ReactNode } from 'react'
import { FindWorkProvider } from '@/blocks/find-work/FindWorkProvider'
import { RoutesProvider } from '@/core/routes/RoutesProvider'
import { useAuthenticatedWorker } from '@/domain/workers/useAuthenticatedWorker'
import { ShiftInspectorProvider } from '@/features/shifts/inspector/ShiftInspectorProvider'
import { loadPageAt } from '@/shell/routes/shownLocation'
import { buildMyProfileRoute } from '../account/routes'
import { useSyncOnMount } from '../portal/useSyncOnMount'
import { buildRoutes } from '../routePlan'
import { WorkerCalendarProvider } from './calendar/WorkerCalendarProvider'
import { useWorkerRoutes, workerPortalRoutes } from './routes'
import { workerScreens } from './screens'

/** The worker's pages, for the frame in which they show. */
function WorkerApp({ children }: { children: ReactNode }) {
  // Read once here and handed down, so both providers work on the same record.
  const worker = useAuthenticatedWorker()
  const routes = useWorkerRoutes()
  useSyncOnMount()
  return (
    <RoutesProvider routes={routes}>
      <FindWorkProvider worker={worker}>
        <WorkerCalendarProvider worker={worker}>
          <ShiftInspectorProvider>{children}</ShiftInspectorProvider>
        </WorkerCalendarProvider>
      </FindWorkProvider>
    </RoutesProvider>
  )
}

/**
 * Turns every option on, since a page's code is fetched before it is known which pages this worker
 * has. The component takes its routes from useWorkerRoutes instead.
 */
const allPages = () =>
  workerPortalRoutes({
    hasInvoices: true,
    hasContracts: true,
    myProfileRoute: buildMyProfileRoute({ userType: 'Worker', isWorker: true }),
  })

/** @public */
export const loadPage = (pathname: string) => loadPageAt(buildRoutes(allPages(), workerScreens), pathname)

export default WorkerApp
