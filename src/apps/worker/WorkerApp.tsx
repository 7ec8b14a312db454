import type { ReactNode } from 'react'
import { RoutesProvider } from '@/core/routes/RoutesProvider'
import { useWorkerRoutes } from './routes'

/** The worker's pages, for the frame in which they show. */
const WorkerApp = ({ children }: { children: ReactNode }) => (
  <RoutesProvider routes={useWorkerRoutes()}>{children}</RoutesProvider>
)

export default WorkerApp
