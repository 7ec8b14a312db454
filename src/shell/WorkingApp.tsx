/*
 * Assembles what a signed-in user works in. Loading the module starts the worker bridge and, once
 * `whenIdle` resolves, the reading of the icons; neither waits for a render. `WorkingApp` then
 * looks up the app and text bundles of the user's role and nests the providers from theme and
 * texts through syncing and feedback to messages. Innermost, `FramedApp` draws the role's pages,
 * beside components such as `KeepWork` and the record syncs, which stay mounted whichever page
 * shows.
 */
import type { UserType } from '@/core/auth/user'
import { I18nBundleGate } from '@/core/i18n/I18nBundleGate'
import { SyncProvider } from '@/core/store/SyncProvider'
import { SyncingStateProvider } from '@/core/store/syncingState'
import { whenIdle } from '@/core/util/whenIdle'
import { startWorkerBridge } from '@/core/worker/bridge'
import { createDomainWorker } from '@/domain/worker/createDomainWorker'
import { loadIcons } from '@/ui/icons/drawings'
import { AppContainer } from './AppContainer'
import { AnalyticsTracker } from './analytics/AnalyticsTracker'
import { AppFrame } from './frame/AppFrame'
import { DocumentTitle } from './frame/DocumentTitle'
import { GuardedFeedback } from './guards/GuardedFeedback'
import { KeepWork } from './guards/KeepWork'
import { MissingTextsProvider } from './i18n/MissingTextsProvider'
import { MessagesButton } from './messages/MessagesButton'
import { MessagesProvider } from './messages/MessagesProvider'
import { AppLayout } from './navigation/AppLayout'
import { PushNotificationsProvider } from './push/PushNotificationsProvider'
import { getRoleApp, type RoleApp } from './roleApps'
import { BreadcrumbProvider } from './routes/BreadcrumbProvider'
import { RoutePages } from './routes/RoutePages'
import { TabbedWorkspace } from './tabs/TabbedWorkspace'
import { TenantRecordSync } from './tenant/TenantRecordSync'
import { TenantThemeProvider } from './tenant/TenantThemeProvider'
import { createToolOnDemand } from './toolOnDemand'
import { FrameToolsContext } from './topbar/tools'
import { UserRecordSync } from './UserRecordSync'
import { UiFlagsProvider } from './uiFlags'
import { CatchUp } from './updates/CatchUp'
import { CheckNewVersion } from './updates/CheckNewVersion'

// Runs once, when the module is first evaluated, so mounting `WorkingApp` again starts no second
// bridge. The early import by `UpcomingScreens` is enough to trigger it.
startWorkerBridge(createDomainWorker)
// reading all the drawings takes long: the first screen goes before
void whenIdle().then(loadIcons)

// a role's app that adds tools of its own hands these on
const frameTools = { MessagesButton, FeedbackModal: createToolOnDemand(() => import('./help/FeedbackModal')) }

interface WorkingAppProps {
  userType: UserType
  /**
   * Has to match the shell that `AuthenticatedApp` put around this: true goes with the tabs
   * provider, and then `TabbedWorkspace` wraps the pages. When false, `DocumentTitle` is mounted
   * here and the pages stand alone.
   */
  hasTabs: boolean
}

/** The app of someone who is signed in, on the records of their store. */
export function WorkingApp({ userType, hasTabs }: WorkingAppProps) {
  // `app` is the same on-demand screen that `UpcomingScreens` starts loading for this type, so its
  // code may have arrived by now.
  const { app, bundles } = getRoleApp(userType)
  // The nesting order matters: a component reads only the contexts of providers outside it, so
  // moving one changes what it and its children can see. `AnalyticsTracker` stands outside them
  // all and is mounted even while the bundle gate holds back its children.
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
                            <FramedApp app={app} hasTabs={hasTabs} />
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
