/*
 * Builds the tree of providers around the app, from what needs no agency down to the signed-in
 * screens. AppRoot waits for the app info, then mounts the general surroundings, the device, the
 * feedback and the connection guard, and inside those the tenant with its app. The order matters:
 * SigningRouter stands inside the texts but outside AuthProvider, so a signing address is answered
 * without mounting the sign-in part at all. The error boundary of the surroundings catches what
 * fails while drawing anything from DeviceProvider down, but not in the providers above it.
 */
import { CacheProvider } from '@emotion/react'
import { Provider as StateProvider } from 'jotai'
import { type ReactNode, useEffect } from 'react'
import { ReadCacheOwner, ReadCacheProvider } from '@/core/actions/ReadCacheProvider'
import { AuthProvider } from '@/core/auth/AuthProvider'
import { BiometricsProvider } from '@/core/auth/BiometricsProvider'
import { DeviceProvider } from '@/core/device/DeviceProvider'
import { isInMobileShell, shell } from '@/core/device/shell'
import { useAppInfo } from '@/core/device/useAppInfo'
import { useScrollFocusedIntoViewOnKeyboard } from '@/core/device/useScrollFocusedIntoViewOnKeyboard'
import { I18nProvider } from '@/core/i18n/I18nProvider'
import { LocaleProvider } from '@/core/i18n/locale'
import { RealtimeProvider } from '@/core/realtime/RealtimeProvider'
import { AppContainer } from '@/shell/AppContainer'
import { AnalyticsContext } from '@/shell/analytics/AnalyticsTracker'
import { ApiCompatibilityCheck } from '@/shell/guards/ApiCompatibilityCheck'
import { BackendSettingsTrigger } from '@/shell/guards/BackendSettingsTrigger'
import { ConnectionGuard } from '@/shell/guards/ConnectionGuard'
import { GuardedFeedback } from '@/shell/guards/GuardedFeedback'
import { TimezoneCheck } from '@/shell/guards/TimezoneCheck'
import { isMultiTenantApp } from '@/shell/isMultiTenantApp'
import { analyticsTracker, styleCache } from '@/shell/services'
import { EnableBiometricsPrompt } from '@/shell/sign-in/EnableBiometricsPrompt'
import { TenantProvider } from '@/shell/tenant/TenantProvider'
import { TenantThemeProvider } from '@/shell/tenant/TenantThemeProvider'
import { FeedbackProvider } from '@/ui/feedback/FeedbackProvider'
import { GlobalStyles } from '@/ui/layout/GlobalStyles'
import { LayoutProvider } from '@/ui/layout/LayoutProvider'
import { PopoverGroupProvider } from '@/ui/overlays/PopoverGroup'
import { ThemeProvider } from '@/ui/theme/ThemeProvider'
import { BackendTriggerContext } from '@/ui/windows/backendTrigger'
import { AuthenticatedApp } from './AuthenticatedApp'
import { SigningRouter } from './SigningRouter'
import { StartErrorBoundary } from './StartErrorBoundary'
import { StartScreens } from './StartScreens'
import { StartTexts } from './StartTexts'
import { UpcomingScreens } from './UpcomingScreens'

interface AppRootProps {
  /** The host name under which the page was opened. */
  domain: string
}

/** Everything that the user ever sees, inside what it relies on. */
export function AppRoot({ domain }: AppRootProps) {
  // The id found here goes both to the check for a multi-tenant app and to TenantProvider. It may
  // still be undefined after loading, so both have to accept that.
  const { info, isLoading } = useAppInfo()
  useScrollFocusedIntoViewOnKeyboard()
  // This and the other hooks must stay above the early return, since React needs them in the same
  // order on each render. The timer for the splash screen therefore starts while the app info is
  // still loading.
  usePhoneStart()
  // Mounting the providers earlier would give them an undefined id first and the real one later.
  if (isLoading) return null
  return (
    <Surroundings>
      <DeviceProvider isMultiTenantApp={isMultiTenantApp(domain, info?.id)}>
        <FeedbackProvider>
          <ConnectionGuard>
            <TenantProvider domain={domain} appId={info?.id}>
              <AgencyApp />
            </TenantProvider>
          </ConnectionGuard>
        </FeedbackProvider>
      </DeviceProvider>
    </Surroundings>
  )
}

/** What needs neither a device nor an agency. */
const Surroundings = ({ children }: { children: ReactNode }) => (
  <AnalyticsContext value={analyticsTracker}>
    <LocaleProvider>
      <StateProvider>
        <CacheProvider value={styleCache}>
          <ThemeProvider disableDarkMode>
            <PopoverGroupProvider>
              <GlobalStyles />
              <StartTexts>
                <StartScreens>
                  <BackendTriggerContext value={BackendSettingsTrigger}>
                    <ReadCacheProvider>
                      <LayoutProvider>
                        <StartErrorBoundary>{children}</StartErrorBoundary>
                      </LayoutProvider>
                    </ReadCacheProvider>
                  </BackendTriggerContext>
                </StartScreens>
              </StartTexts>
            </PopoverGroupProvider>
          </ThemeProvider>
        </CacheProvider>
      </StateProvider>
    </LocaleProvider>
  </AnalyticsContext>
)

/** The agency's texts, sign-in and look, around the app itself. */
const AgencyApp = () => (
  <I18nProvider>
    <SigningRouter>
      <AuthProvider>
        <ReadCacheOwner />
        <UpcomingScreens />
        <RealtimeProvider>
          <BiometricsProvider>
            <TenantThemeProvider type="public">
              <ApiCompatibilityCheck>
                {/* once more, so that what it shows has the agency's look */}
                <GuardedFeedback>
                  <AppContainer>
                    <AuthenticatedApp />
                    <TimezoneCheck />
                    <EnableBiometricsPrompt />
                  </AppContainer>
                </GuardedFeedback>
              </ApiCompatibilityCheck>
            </TenantThemeProvider>
          </BiometricsProvider>
        </RealtimeProvider>
      </AuthProvider>
    </SigningRouter>
  </I18nProvider>
)

/**
 * In milliseconds, counted from the mounting of AppRoot and not from the end of loading.
 */
const splashScreenTime = 500

/** Takes the phone's own start screen away. */
function usePhoneStart(): void {
  // The empty dependency list keeps this to the mounting, so later renders neither set the status
  // bar again nor restart the timer.
  useEffect(() => {
    // Both calls to the shell give promises, and a failure of either is only logged: the app goes
    // on, and no rejection is left unhandled.
    const warn = (error: unknown) => console.warn('Failed starting the phone', error)
    // The status bar is set at once and only in the mobile shell, whereas the timer below is
    // started in a browser too.
    if (isInMobileShell()) shell.setStatusBarStyle('Light').catch(warn)
    const timer = setTimeout(() => shell.hideSplashScreen().catch(warn), splashScreenTime)
    // Unmounting within the 500 milliseconds cancels the pending call; one that has already begun
    // runs on.
    return () => clearTimeout(timer)
  }, [])
}
