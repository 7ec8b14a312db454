import { lazy, Suspense } from 'react'
import { useAuth } from '@/core/auth/context'
import { useLocation } from '@/core/router/context'
import { matchPath } from '@/core/router/patterns'
import { useCoreScreens } from '@/core/screens/context'
import { useTenant } from '@/core/tenant/context'
import { publicPatterns, publicRoutes } from '@/domain/publicRoutes'
import { isSignupIncomplete } from '@/domain/store/userState'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { SingleHistoryShell } from './frame/SingleHistoryShell'
import { KeepWork } from './guards/KeepWork'
import { SignupApp } from './roleApps'
import { createScreenOnDemand } from './screenOnDemand'
import { isTenantSetUp } from './tenant/isTenantSetUp'
import { tabsProvider, workingApp } from './UpcomingScreens'

const TenantSetupPage = lazy(() => import('./setup/TenantSetupPage'))
const signInScreens = createScreenOnDemand(
  async () => (await import('./sign-in/SignInScreens')).SignInScreens,
)

/** Decides what there is to do here: setting up the agency, signing in, signing up, or working. */
export function AuthenticatedApp() {
  const { LoadingScreen } = useCoreScreens()
  const { tenant } = useTenant()
  const hasTabs = useHasTabbedShell()
  const Shell = hasTabs ? tabsProvider.Screen : SingleHistoryShell
  return (
    <Suspense fallback={<LoadingScreen />}>
      {isTenantSetUp(tenant) ? (
        <Shell>
          <UserApp hasTabs={hasTabs} />
        </Shell>
      ) : (
        <TenantSetupPage />
      )}
    </Suspense>
  )
}

/** Staff keep their tabs around the lock screen: who they are stays known. */
function useHasTabbedShell(): boolean {
  const { isStaff } = useAuth()
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  return isStaff && !isTouchOrSmall
}

/** Where links from mails lead, and those that have expired lead on. */
const mailedPatterns = [
  publicPatterns.confirmEmail,
  publicPatterns.resetPassword,
  publicRoutes.forgotPassword.index,
]

/** Such a page also serves who is signed in already. */
function useIsMailedLink(): boolean {
  const { pathname } = useLocation()
  return mailedPatterns.some((pattern) => matchPath(pattern, pathname))
}

function UserApp({ hasTabs }: { hasTabs: boolean }) {
  const { user, state } = useAuth()
  const isMailedLink = useIsMailedLink()
  const mayWork = state === 'Active' && user && !isMailedLink
  const isSigningUp = user !== null && isSignupIncomplete(user)
  if (mayWork && !isSigningUp) return <workingApp.Screen userType={user.type} hasTabs={hasTabs} />
  return (
    <>
      {mayWork ? <SignupApp /> : <signInScreens.Screen />}
      <KeepWork />
    </>
  )
}
