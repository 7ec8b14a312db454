import type { ReactNode } from 'react'
import { RoutesProvider } from '@/core/routes/RoutesProvider'
import { clientPages } from './clientPages'

/** The client's pages, for the frame in which they show. */
const ClientApp = ({ children }: { children: ReactNode }) => (
  <RoutesProvider routes={clientPages}>{children}</RoutesProvider>
)

export default ClientApp
