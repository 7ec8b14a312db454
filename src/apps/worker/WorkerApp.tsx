import type { ReactNode } from 'react'
import { RoutesProvider } from '@/core/routes/RoutesProvider'
import { workerPages } from './workerPages'

/** The worker's pages, for the frame in which they show. */
const WorkerApp = ({ children }: { children: ReactNode }) => (
  <RoutesProvider routes={workerPages}>{children}</RoutesProvider>
)

export default WorkerApp
