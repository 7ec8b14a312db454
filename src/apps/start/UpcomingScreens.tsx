import { useEffect } from 'react'
import { useAuth } from '@/core/auth/context'
import { getAppBrowserHistory } from '@/core/router/appHistory'
import { getStoreKey, prepareStore } from '@/core/store/firstRequests'
import { useTenant } from '@/core/tenant/context'
import { isSignupIncomplete } from '@/domain/store/userState'
import { createScreenOnDemand } from '@/shell/screenOnDemand'
import { getRoleApp } from './roleApps'

export const tabsProvider = createScreenOnDemand(
  async () => (await import('@/shell/tabs/TabsProvider')).TabsProvider,
)
export const workingApp = createScreenOnDemand(async () => (await import('./WorkingApp')).WorkingApp)

/** Fetches the code and the records of who is signed in while the app still asks the platform whether it may start. */
export function UpcomingScreens() {
  const { user, state } = useAuth()
  const type = state === 'Active' && user && !isSignupIncomplete(user) ? user.type : undefined
  useEffect(() => {
    if (!type) return
    const { app, loadPage } = getRoleApp(type)
    const loads = [
      workingApp.load(),
      app.load(),
      loadPage(getAppBrowserHistory().location.pathname),
      type === 'Staff' && tabsProvider.load(),
    ]
    // the screens are loaded again when they show, which reports a failure
    Promise.all(loads).catch(() => {})
  }, [type])
  const tenantId = useTenant().tenant.id
  const userId = type && user?.id
  useEffect(() => {
    if (userId) return prepareStore(getStoreKey({ tenantId, userId }))
  }, [tenantId, userId])
  return null
}
