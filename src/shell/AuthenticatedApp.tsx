import { lazy, Suspense } from 'react'
import { useAuth } from '@/core/auth/context'
import { useLocation } from '@/core/router/context'
import { matchPath } from '@/core/router/patterns'
import { useCoreScreens } from '@/core/screens/context'
import { useTenant } from '@/core/tenant/context'
import { publicPatterns } from '@/domain/publicRoutes'
import { isSignupIncomplete } from '@/domain/store/userState'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { SingleHistoryShell } from './frame/SingleHistoryShell'
import { SignupApp } from './roleApps'
import { isTenantSetUp } from './tenant/isTenantSetUp'

const TenantSetupPage = lazy(() => import('./setup/TenantSetupPage'))
const SignInScreens = lazy(async () => ({ default: (await import('./sign-in/SignInScreens')).SignInScreens }))
const TabsProvider = lazy(async () => ({ default: (await import('./tabs/TabsProvider')).TabsProvider }))
const WorkingApp = lazy(() => import('./WorkingApp'))

/** Decides what there is to do here: setting up the agency, signing in, signing up, or working. */
export function AuthenticatedApp() {
  const { LoadingScreen } = useCoreScreens()
  const { tenant } = useTenant()
  const hasTabs = useHasTabbedShell()
  const Shell = hasTabs ? TabsProvider : SingleHistoryShell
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

/** The page of a link from a mail, which also serves who is signed in already. */
function useIsMailedLink(): boolean {
  const { pathname } = useLocation()
  const { confirmEmail, resetPassword } = publicPatterns
  return [confirmEmail, resetPassword].some((pattern) => matchPath(pattern, pathname))
}

function UserApp({ hasTabs }: { hasTabs: boolean }) {
  const { user, state } = useAuth()
  const isMailedLink = useIsMailedLink()
  if (state !== 'Active' || !user || isMailedLink) return <SignInScreens />
  return isSignupIncomplete(user) ? <SignupApp /> : <WorkingApp userType={user.type} hasTabs={hasTabs} />
}
