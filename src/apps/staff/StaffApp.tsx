import { type ReactNode, useMemo } from 'react'
import { RoutesProvider } from '@/core/routes/RoutesProvider'
import { FrameToolsContext, useFrameTools } from '@/shell/topbar/tools'
import { useStaffRoutes } from './routes'
import { staffTools } from './tools'

/** The staff's pages and tools, for the frame in which they show. */
function StaffApp({ children }: { children: ReactNode }) {
  const sharedTools = useFrameTools()
  const tools = useMemo(() => ({ ...sharedTools, ...staffTools }), [sharedTools])
  return (
    <RoutesProvider routes={useStaffRoutes()}>
      <FrameToolsContext value={tools}>{children}</FrameToolsContext>
    </RoutesProvider>
  )
}

export default StaffApp
