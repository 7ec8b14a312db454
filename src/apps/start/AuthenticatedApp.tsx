import { Suspense, useEffect, useRef, useState } from 'react'
import { useAuth } from '@/core/auth/context'
import type { User } from '@/core/auth/user'
import { useFeedback } from '@/core/feedback/context'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useHistory, useLocationValue } from '@/core/router/context'
import { matchPath } from '@/core/router/patterns'
import { useCoreScreens } from '@/core/screens/context'
import { useTenant } from '@/core/tenant/context'
import { publicPatterns, publicRoutes } from '@/domain/publicRoutes'
import { isSignupIncomplete } from '@/domain/store/userState'
import { SingleHistoryShell } from '@/shell/frame/SingleHistoryShell'
import { KeepWork } from '@/shell/guards/KeepWork'
import { createScreenOnDemand } from '@/shell/screenOnDemand'
import { KeptWork } from '@/shell/sign-in/KeptWork'
import { isTenantSetUp } from '@/shell/tenant/isTenantSetUp'
import { createPieceOnDemand } from '@/ui/errors/pieceOnDemand'
import { cannotHover } from '@/ui/layout/breakpoints'
import { SignupApp } from './roleApps'
import { StartErrorBoundary } from './StartErrorBoundary'
import { tabsProvider, workingApp } from './UpcomingScreens'

const TenantSetupPage = createPieceOnDemand(() => import('@/shell/setup/TenantSetupPage'))
const signInScreens = createScreenOnDemand(
  async () => (await import('@/shell/sign-in/SignInScreens')).SignInScreens,
)

/** Decides what there is to do here: setting up the agency, signing in, signing up, or working. */
export function AuthenticatedApp() {
  const { LoadingScreen } = useCoreScreens()
  const { tenant } = useTenant()
  const { user } = useAuth()
  const hasTabs = useHasTabbedShell()
  useHomeInsteadOfEntrance(user)
  useHomeAfterSignOut(user?.id)
  const Shell = hasTabs ? tabsProvider.Screen : SingleHistoryShell
  return (
    <Suspense fallback={<LoadingScreen />}>
      {isTenantSetUp(tenant) ? (
        <Shell key={hasTabs ? user?.id : undefined}>
          <UserApp hasTabs={hasTabs} />
        </Shell>
      ) : (
        <TenantSetupPage />
      )}
    </Suspense>
  )
}

/** A window that is made smaller hides the tabs; only a device without a mouse never has any. */
function useHasTabbedShell(): boolean {
  const { isStaff } = useAuth()
  const [isTouch] = useState(cannotHover)
  return isStaff && !isTouch
}

/** Where links from mails lead, and those that have expired lead on. */
const mailedPatterns = [
  publicPatterns.confirmEmail,
  publicPatterns.resetPassword,
  publicRoutes.forgotPassword.index,
]

/** Such a page also serves who is signed in already. */
function useIsMailedLink(): boolean {
  return useLocationValue(({ pathname }) => mailedPatterns.some((pattern) => matchPath(pattern, pathname)))
}

/** The app has no page at the path of the login screen, nor at those of the signup once that is done. */
function useHomeInsteadOfEntrance(user: User | null): void {
  const history = useHistory()
  const feedback = useFeedback()
  const isSignedUp = user !== null && !isSignupIncomplete(user)
  const [cameSignedUp] = useState(isSignedUp)
  const isAtEntrance = useLocationValue(
    ({ pathname }) =>
      matchPath(publicRoutes.login, pathname) !== null ||
      (isSignedUp && matchPath('/inschrijven/*', pathname) !== null),
  )
  useEffect(() => {
    if (!isAtEntrance) return
    // staff who look at their own form, or who got its link while somebody else uses the device
    const asksForForm = cameSignedUp && matchPath(publicPatterns.signup, history.location.pathname)
    if (asksForForm) feedback?.toast.info(<SignupNotice />)
    history.replace({ ...history.location, pathname: publicRoutes.home })
  }, [history, feedback, isAtEntrance, cameSignedUp])
}

/** Why the signup form doesn't open. */
const SignupNotice = () => useBundleTranslator('errors')('signup-while-signed-in')

/** Who signs in next starts at the home page and in Dutch, not where someone else was. */
function useHomeAfterSignOut(userId: number | undefined): void {
  const history = useHistory()
  const { switchLocale } = useLocale()
  const isMailedLink = useIsMailedLink()
  const previousId = useRef(userId)
  useEffect(() => {
    const hasLeft = previousId.current !== undefined && previousId.current !== userId
    previousId.current = userId
    if (hasLeft) switchLocale('nl')
    // who made a mistake in their address goes back to the signup form
    const signsUpAgain = matchPath(publicPatterns.signup, history.location.pathname)
    if (hasLeft && !isMailedLink && !signsUpAgain) history.replace(publicRoutes.home)
  }, [history, switchLocale, userId, isMailedLink])
}

function UserApp({ hasTabs }: { hasTabs: boolean }) {
  const { user, state, wasLoggedIn } = useAuth()
  const isMailedLink = useIsMailedLink()
  // locked, or ended by the server: the same user finds the work again
  const isAway = state !== 'Active'
  const isWorking = user !== null && !isMailedLink && wasLoggedIn
  return (
    <>
      {isWorking && (
        <KeptWork key={user.id} isLocked={isAway}>
          <StartErrorBoundary>
            {isSignupIncomplete(user) ? (
              <>
                <SignupApp />
                <KeepWork />
              </>
            ) : (
              <workingApp.Screen userType={user.type} hasTabs={hasTabs} />
            )}
          </StartErrorBoundary>
        </KeptWork>
      )}
      {(isAway || !isWorking) && (
        <>
          <signInScreens.Screen />
          <KeepWork />
        </>
      )}
    </>
  )
}
