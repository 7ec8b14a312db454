/*
 * Picks the one screen for a visitor who isn't signed in, or not completely. The path is looked at
 * first: a forgotten password, a mailed link and a signup have addresses of their own. At another
 * path the state of the token decides between verification, unlocking and logging in. Screens
 * other than the login form load on demand, and while they do, a plain indicator stands below the
 * logo, also for screens that take their LoadingScreen from the context.
 */
import styled from '@emotion/styled'
import { type ReactNode, Suspense, useMemo, useState } from 'react'
import { useAuth } from '@/core/auth/context'
import { I18nBundleGate } from '@/core/i18n/I18nBundleGate'
import { useHistory, useLocation } from '@/core/router/context'
import { matchPath } from '@/core/router/patterns'
import { CoreScreensContext, useCoreScreens } from '@/core/screens/context'
import { publicPatterns, publicRoutes } from '@/domain/publicRoutes'
import { createPieceOnDemand } from '@/ui/errors/pieceOnDemand'
import { mediaFrom, mobileMedia } from '@/ui/layout/breakpoints'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { space } from '@/ui/theme/styles'
import { PublicPageFrame } from '../tenant/PublicPageFrame'
import { CheckNewVersion } from '../updates/CheckNewVersion'
import { decodeEmail } from './decodeEmail'
import { LoginForm } from './LoginForm'

// most people come to log in: the other screens load when they are needed
const RequestPasswordReset = createPieceOnDemand(() => import('./RequestPasswordReset'))
const ResetPassword = createPieceOnDemand(() => import('./ResetPassword'))
const SignupPage = createPieceOnDemand(() => import('./SignupPage'))
const TokenLockedScreen = createPieceOnDemand(() => import('./unlock/TokenLockedScreen'))
const VerificationPage = createPieceOnDemand(() => import('./verification/VerificationPage'))
const VerifyEmailPage = createPieceOnDemand(() => import('./VerifyEmailPage'))

/** All that shows to someone who isn't signed in, or still has to prove who they are. */
export const SignInScreens = () => (
  <PublicPageFrame>
    <Content>
      <WaitingBelowLogo>
        <ScreenOfPath />
      </WaitingBelowLogo>
    </Content>
    <CheckNewVersion />
  </PublicPageFrame>
)

/**
 * Defined outside the components, so that it stays the same component type and isn't mounted anew
 * at each render.
 */
const TurningSign = () => <LoadingIndicator variant="primary" padding={4} />

/** The usual loading screen would show the logo a second time. */
function WaitingBelowLogo({ children }: { children: ReactNode }) {
  const usualScreens = useCoreScreens()
  // Replaces just the LoadingScreen and leaves the other core screens as they were. The memo keeps
  // the context value the same between renders, so that its readers don't render for nothing.
  const screens = useMemo(() => ({ ...usualScreens, LoadingScreen: TurningSign }), [usualScreens])
  return (
    <CoreScreensContext value={screens}>
      <Suspense fallback={<TurningSign />}>{children}</Suspense>
    </CoreScreensContext>
  )
}

/**
 * The first match wins, and ScreenOfToken is the fallback.
 */
function ScreenOfPath() {
  const { pathname, state } = useLocation()
  if (matchPath(publicRoutes.forgotPassword.index, pathname)) {
    // The state of a history entry can hold anything, so the address counts only if it is a
    // string.
    return <RequestPasswordReset email={typeof state?.email === 'string' ? state.email : undefined} />
  }

  const reset = matchPath(publicPatterns.resetPassword, pathname)?.params
  // An address that can't be decoded is passed on as undefined, which ResetPassword takes for a
  // damaged link.
  if (reset) return <ResetPassword email={decodeEmail(reset.email)} token={reset.token ?? ''} />

  // The signup texts are a bundle apart, so the gate stands around this page and the confirmation
  // below.
  const signup = matchPath(publicPatterns.signup, pathname)?.params
  if (signup) {
    return (
      <I18nBundleGate bundles={['signup']}>
        <SignupPage slug={signup.slug ?? ''} />
      </I18nBundleGate>
    )
  }

  const confirmation = matchPath(publicPatterns.confirmEmail, pathname)?.params
  if (confirmation) {
    return (
      <I18nBundleGate bundles={['signup']}>
        <VerifyEmailPage email={decodeEmail(confirmation.email)} secret={confirmation.token ?? ''} />
      </I18nBundleGate>
    )
  }
  return <ScreenOfToken />
}

/** At every other path, so that the page that was asked for opens afterwards. */
function ScreenOfToken() {
  // A token that waits for a code or an unlock goes before the login form; whatever else the state
  // is ends up there.
  const { state } = useAuth()
  if (state === 'PendingVerification') return <VerificationPage />
  return state === 'Locked' ? <TokenLockedScreen /> : <LoginScreen />
}

/** Whose sign-in has ended still has work at this address: they ask for another password without leaving it. */
function LoginScreen() {
  const { user } = useAuth()
  const history = useHistory()
  // Undefined means that the login form shows. An empty string is a real value: someone who
  // clicked before typing an address still gets the other screen.
  const [forgetfulEmail, setForgetfulEmail] = useState<string>()
  if (forgetfulEmail !== undefined) {
    return <RequestPasswordReset email={forgetfulEmail} onReturn={() => setForgetfulEmail(undefined)} />
  }
  // ScreenOfPath reads this address back from the location's state, which keeps it out of the
  // path.
  const openPage = (email: string) => history.push(publicRoutes.forgotPassword.index, { email })
  return <LoginForm onForgotPassword={user ? setForgetfulEmail : openPage} />
}

/**
 * The negative margin on mobile takes away the space above the window, so that it touches the
 * band.
 */
const Content = styled.div`
  display: flex;
  flex-direction: column;
  align-items: center;
  max-width: 100%;

  ${mediaFrom('lg')} {
    min-width: 400px;
  }

  /* there the windows are joined to the band with the logo */
  ${mobileMedia} {
    width: 100%;
    margin-top: calc(-1 * ${space(4)});
  }
`
