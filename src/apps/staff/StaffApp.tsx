/*
 * Wraps the children in what staff pages read from context: the routes, the tools of the frame,
 * the AI chat and the shift inspector. Apart from that component, loadPage finds and loads the
 * page for a path with a route table that it builds itself.
 */
import { type ReactNode, useMemo } from 'react'
import { RoutesProvider } from '@/core/routes/RoutesProvider'
import { ShiftInspectorProvider } from '@/features/shifts/inspector/ShiftInspectorProvider'
import { AiChatProvider } from '@/features/tools/ai-chat/AiChatProvider'
import { loadPageAt } from '@/shell/routes/shownLocation'
import { FrameToolsContext, useFrameTools } from '@/shell/topbar/tools'
import { buildMyProfileRoute } from '../account/routes'
import { buildRoutes } from '../routePlan'
import { staffAppRoutes, useStaffRoutes } from './routes'
import { staffScreens } from './screens'
import { staffTools } from './tools'

/** The staff's pages and tools, for the frame in which they show. */
function StaffApp({ children }: { children: ReactNode }) {
  const sharedTools = useFrameTools()
  // The staff's tools are spread last, so they win from a shared tool with the same key.
  const tools = useMemo(() => ({ ...sharedTools, ...staffTools }), [sharedTools])
  return (
    <RoutesProvider routes={useStaffRoutes()}>
      <FrameToolsContext value={tools}>
        <AiChatProvider>
          <ShiftInspectorProvider>{children}</ShiftInspectorProvider>
        </AiChatProvider>
      </FrameToolsContext>
    </RoutesProvider>
  )
}

/**
 * The options are fixed here, since loadPage runs outside a component and can't call
 * useStaffRoutes.
 */
const allPages = () =>
  staffAppRoutes({
    offersSelfBilling: true,
    workersReceiveInvoices: true,
    myProfileRoute: buildMyProfileRoute({ userType: 'Staff', isWorker: false }),
  })

/** @public */
export const loadPage = (pathname: string) => loadPageAt(buildRoutes(allPages(), staffScreens), pathname)

export default StaffApp
