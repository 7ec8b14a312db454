import type { ReactNode } from 'react'
import { RoutesProvider } from '@/core/routes/RoutesProvider'
import { staffPages } from './staffPages'

/** The staff's pages, for the frame in which they show. */
const StaffApp = ({ children }: { children: ReactNode }) => (
  <RoutesProvider routes={staffPages}>{children}</RoutesProvider>
)

export default StaffApp
