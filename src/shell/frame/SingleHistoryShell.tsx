import type { ReactNode } from 'react'
import { getAppBrowserHistory } from '@/core/router/appHistory'
import { Router } from '@/core/router/context'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { AppFrameSettingsProvider } from './settings'

/** One page at a time, on the browser's own history. */
export const SingleHistoryShell = ({ children }: { children: ReactNode }) => (
  <Router history={getAppBrowserHistory()}>
    <AppFrameSettingsProvider enablePageTransitions={useIsTouchOrSmallScreen()}>
      {children}
    </AppFrameSettingsProvider>
  </Router>
)
