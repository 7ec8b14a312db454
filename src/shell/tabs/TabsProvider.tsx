/*
 * Makes one workspace for the staff's tabs, connects it to the browser's history and shares its
 * state and operations through context. Stored tabs are read when the workspace is made; after
 * that they are only written. The router here runs on the browser's history, while inside a pane
 * the tab's own history takes its place.
 */
import { type ReactNode, useLayoutEffect, useMemo, useState, useSyncExternalStore } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useToday } from '@/core/dates/useToday'
import { getAppBrowserHistory } from '@/core/router/appHistory'
import { Router } from '@/core/router/context'
import { useTenant } from '@/core/tenant/context'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { AppFrameSettingsProvider } from '../frame/settings'
import { TabsContext } from './context'
import { readOpenTabs } from './openTabs'
import { TabsStatePersister } from './TabsStatePersister'
import { createWorkspace } from './workspace'

/** Where today's tabs of this user are stored: a new day starts afresh, unless they stay open past midnight. */
function useOpenTabsKey(): string | undefined {
  const { tenant } = useTenant()
  const user = useAuthContext()?.user
  const today = useToday()
  return user ? `open-tabs.${tenant.id}.${user.id}-${today}` : undefined
}

/** The staff's tabs, all on the page's one history. */
export function TabsProvider({ children }: { children: ReactNode }) {
  const browser = getAppBrowserHistory()
  const storageKey = useOpenTabsKey()
  // Made for the first render alone: when the key changes later, at midnight for instance, the
  // same tabs stay open and are saved under the new key.
  const [workspace] = useState(() =>
    createWorkspace(browser, storageKey ? readOpenTabs(storageKey) : undefined),
  )
  useLayoutEffect(() => workspace.connect(), [workspace])

  const state = useSyncExternalStore(workspace.listen, workspace.getState)
  // The value changes only with the state, so a redraw of this provider alone doesn't redraw what
  // reads the tabs.
  const value = useMemo(() => ({ ...state, ...workspace.operations }), [state, workspace])
  return (
    <TabsContext value={value}>
      {storageKey && <TabsStatePersister localStorageKey={storageKey} workspace={workspace} />}
      <AppFrameSettingsProvider hasTabs enablePageTransitions={useIsTouchOrSmallScreen()}>
        <Router history={browser}>{children}</Router>
      </AppFrameSettingsProvider>
    </TabsContext>
  )
}
