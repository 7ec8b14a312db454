/*
 * Assembles the app around a signed-in user: theme and texts outermost, then store sync, messages
 * and tools, and innermost the pages of the user's role. Loading the module has effects of its
 * own: it starts the worker bridge at once and puts icons and waiting screens off until the
 * browser is idle. The user type picks both the text bundles that the gate gets and the role's
 * app, whose Screen wraps the frame so that the routes it registers are there for RoutePages.
 */
import type { UserType } from '@/core/auth/user'
import { I18nBundleGate } from '@/core/i18n/I18nBundleGate'
import { SyncProvider } from '@/core/store/SyncProvider'
import { SyncingStateProvider } from '@/core/store/syncingState'
import { whenIdle } from '@/core/util/whenIdle'
import { startWorkerBridge } from '@/core/worker/bridge'
import { createDomainWorker } from '@/domain/worker/createDomainWorker'
import { AppContainer } from '@/shell/AppContainer'
import { AnalyticsTracker } from '@/shell/analytics/AnalyticsTracker'
import { AppFrame } from '@/shell/frame/AppFrame'
import { DocumentTitle } from '@/shell/frame/DocumentTitle'
import { GuardedFeedback } from '@/shell/guards/GuardedFeedback'
import { KeepWork } from '@/shell/guards/KeepWork'
import { ProfileCheck } from '@/shell/guards/ProfileCheck'
import { MissingTextsProvider } from '@/shell/i18n/MissingTextsProvider'
import { MessagesButton } from '@/shell/messages/MessagesButton'
import { MessagesProvider } from '@/shell/messages/MessagesProvider'
import { AppLayout } from '@/shell/navigation/AppLayout'
import { PushNotificationsProvider } from '@/shell/push/PushNotificationsProvider'
import { BreadcrumbProvider } from '@/shell/routes/BreadcrumbProvider'
import { RoutePages } from '@/shell/routes/RoutePages'
import { TabbedWorkspace } from '@/shell/tabs/TabbedWorkspace'
import { TenantRecordSync } from '@/shell/tenant/TenantRecordSync'
import { TenantThemeProvider } from '@/shell/tenant/TenantThemeProvider'
import { createToolOnDemand } from '@/shell/toolOnDemand'
import { FrameToolsContext } from '@/shell/topbar/tools'
import { UserRecordSync } from '@/shell/UserRecordSync'
import { UiFlagsProvider } from '@/shell/uiFlags'
import { CatchUp } from '@/shell/updates/CatchUp'
import { CheckNewVersion } from '@/shell/updates/CheckNewVersion'
import { loadIcons } from '@/ui/icons/drawings'
import { getRoleApp, type RoleApp } from './roleApps'

// Runs once, when this module is first evaluated, and so before WorkingApp or any of its providers
// can render.
startWorkerBridge(createDomainWorker)
// reading all the drawings takes long: the first screen goes before
void whenIdle().then(loadIcons)

/**
 * Fetches the screens behind which someone's work waits for them: they may be needed without a connection, or after a
 * release that took their files away.
 */
const loadWaitingScreens = () =>
  Promise.all([
    import('@/shell/sign-in/unlock/TokenLockedScreen'),
    import('@/shell/sign-in/verification/VerificationPage'),
  ])
// One failed import rejects the whole Promise.all, though the other import still runs on. The
// catch keeps that from surfacing as an unhandled rejection, as nobody awaits this chain.
void whenIdle()
  .then(loadWaitingScreens)
  // they are fetched again when they show
  .catch(() => {})

// a role's app that adds tools of its own hands these on
const frameTools = {
  MessagesButton,
  FeedbackModal: createToolOnDemand(() => import('@/shell/help/FeedbackModal')),
}

/**
 * Both values are decided by whoever renders the app; nothing in here works them out again.
 */
interface WorkingAppProps {
  /**
   * Picks the role's app and texts through getRoleApp. A type without an entry of its own there
   * gets the worker's.
   */
  userType: UserType
  /**
   * When true, the pages are wrapped in TabbedWorkspace and DocumentTitle is left out; when false,
   * the pages stand alone and DocumentTitle is rendered here.
   */
  hasTabs: boolean
}

/** The app of someone who is signed in, on the records of their store. */
export function WorkingApp({ userType, hasTabs }: WorkingAppProps) {
  // getRoleApp hands out objects that were made once at module load, so app.Screen is the same
  // component on each render. Creating a role app here instead would give React a new component
  // type every time, which remounts the pages and loses their state.
  const { app, bundles } = getRoleApp(userType)
  return (
    <>
      <AnalyticsTracker />
      <TenantThemeProvider type="app">
        <I18nBundleGate bundles={bundles}>
          <AppContainer>
            {!hasTabs && <DocumentTitle />}
            <UiFlagsProvider>
              <SyncingStateProvider>
                <SyncProvider>
                  <GuardedFeedback>
                    <MissingTextsProvider>
                      <PushNotificationsProvider>
                        <MessagesProvider>
                          <FrameToolsContext value={frameTools}>
                            <ProfileCheck>
                              <FramedApp app={app} hasTabs={hasTabs} />
                            </ProfileCheck>
                            <CheckNewVersion />
                            <CatchUp />
                            <KeepWork />
                            <UserRecordSync />
                            <TenantRecordSync />
                          </FrameToolsContext>
                        </MessagesProvider>
                      </PushNotificationsProvider>
                    </MissingTextsProvider>
                  </GuardedFeedback>
                </SyncProvider>
              </SyncingStateProvider>
            </UiFlagsProvider>
          </AppContainer>
        </I18nBundleGate>
      </TenantThemeProvider>
    </>
  )
}

/** The role's pages with all that stands around them. */
const FramedApp = ({ app, hasTabs }: Pick<RoleApp, 'app'> & { hasTabs: boolean }) => (
  <app.Screen>
    <AppFrame>
      <BreadcrumbProvider>
        <AppLayout>
          {hasTabs ? (
            <TabbedWorkspace>
              <RoutePages />
            </TabbedWorkspace>
          ) : (
            <RoutePages />
          )}
        </AppLayout>
      </BreadcrumbProvider>
    </AppFrame>
  </app.Screen>
)
