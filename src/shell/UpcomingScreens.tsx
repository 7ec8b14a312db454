import { useEffect } from 'react'
import { useAuth } from '@/core/auth/context'
import { isSignupIncomplete } from '@/domain/store/userState'
import { getRoleApp } from './roleApps'
import { createScreenOnDemand } from './screenOnDemand'

export const tabsProvider = createScreenOnDemand(
  async () => (await import('./tabs/TabsProvider')).TabsProvider,
)
export const workingApp = createScreenOnDemand(async () => (await import('./WorkingApp')).WorkingApp)

/** Fetches the code of who is signed in while the app still asks the platform whether it may start. */
export function UpcomingScreens() {
  const { user, state } = useAuth()
  const type = state === 'Active' && user && !isSignupIncomplete(user) ? user.type : undefined
  useEffect(() => {
    if (!type) return
    const loads = [workingApp.load(), getRoleApp(type).app.load(), type === 'Staff' && tabsProvider.load()]
    // whoever shows them asks again, and tells when that fails
    Promise.all(loads).catch(() => {})
  }, [type])
  return null
}
