import type { ReactNode } from 'react'
import { RoutesProvider } from '@/core/routes/RoutesProvider'
import { useClientRoutes } from './routes'

/** The client's pages, for the frame in which they show. */
const ClientApp = ({ children }: { children: ReactNode }) => (
  <RoutesProvider routes={useClientRoutes()}>{children}</RoutesProvider>
)

export default ClientApp
