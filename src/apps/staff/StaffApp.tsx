import type { ReactNode } from 'react'
import { RoutesProvider } from '@/core/routes/RoutesProvider'
import { useStaffRoutes } from './routes'

/** The staff's pages, for the frame in which they show. */
const StaffApp = ({ children }: { children: ReactNode }) => (
  <RoutesProvider routes={useStaffRoutes()}>{children}</RoutesProvider>
)

export default StaffApp
