import styled from '@emotion/styled'
import { type ComponentType, useLayoutEffect } from 'react'
import { useAuth } from '@/core/auth/context'
import type { User, UserSignupState } from '@/core/auth/user'
import { I18nBundleGate } from '@/core/i18n/I18nBundleGate'
import { useHistory, useLocation } from '@/core/router/context'
import { SyncProvider } from '@/core/store/SyncProvider'
import { SyncingStateProvider } from '@/core/store/syncingState'
import { PublicPageFrame } from '@/shell/tenant/PublicPageFrame'
import { UserRecordSync } from '@/shell/UserRecordSync'
import { CheckNewVersion } from '@/shell/updates/CheckNewVersion'
import { mediaFrom, mobileMedia } from '@/ui/layout/breakpoints'
import { space } from '@/ui/theme/styles'
import { AcceptanceNotice } from './AcceptanceNotice'
import { DocumentsStep } from './documents/DocumentsStep'
import { SignupFlowProvider } from './SignupFlowProvider'
import { SignupLayout } from './SignupLayout'
import { useSignupFlowContext } from './signupFlowContext'
import { getSignupStep } from './signupStep'
import { ClientBasicsStep } from './steps/ClientBasicsStep'
import { EmailVerificationStep } from './steps/EmailVerificationStep'
import { LocationStep } from './steps/LocationStep'
import { WelcomeStep } from './steps/WelcomeStep'
import { WorkerBasicsStep } from './steps/WorkerBasicsStep'

const screens: { [state in UserSignupState]?: ComponentType } = {
  PendingBasicInformation: () =>
    useSignupFlowContext().user.type === 'Worker' ? <WorkerBasicsStep /> : <ClientBasicsStep />,
  PendingLocation: LocationStep,
  PendingDocuments: DocumentsStep,
  PendingWelcomeConfirmation: WelcomeStep,
}

/** The wizard of someone who is still signing up. The platform knows the step, and the address follows it. */
export default function SignupApp() {
  const { user } = useAuth()
  return user && <SignupWizard user={user} />
}

function SignupWizard({ user }: { user: User }) {
  const { uri, step = 'account' } = getSignupStep(user)
  const Screen = user.signup_state ? screens[user.signup_state] : undefined
  useAddress(uri)
  return (
    <SyncingStateProvider>
      <SyncProvider storageKey="signup">
        {/* the last step does this itself: the app would open before its welcome is read */}
        {step !== 'welcome' && <UserRecordSync />}
        <SignupFlowProvider user={user}>
          <I18nBundleGate bundles={['signup', 'validation']}>
            <PublicPageFrame>
              <Column>
                {user.signup_state === 'PendingEmailVerification' ? (
                  <EmailVerificationStep />
                ) : (
                  <SignupLayout currentStep={step}>{Screen && <Screen />}</SignupLayout>
                )}
              </Column>
              <CheckNewVersion />
              {step !== 'welcome' && <AcceptanceNotice />}
            </PublicPageFrame>
          </I18nBundleGate>
        </SignupFlowProvider>
      </SyncProvider>
    </SyncingStateProvider>
  )
}

/** Leads every other address back to this one. */
function useAddress(uri: string): void {
  const history = useHistory()
  const { pathname } = useLocation()
  useLayoutEffect(() => {
    if (pathname !== uri) history.replace(uri)
  }, [history, pathname, uri])
}

const Column = styled.div`
  max-width: 100%;

  ${mediaFrom('md')} {
    min-width: 400px;
  }

  /* there the steps are joined to the band with the logo */
  ${mobileMedia} {
    margin-top: calc(-1 * ${space(4)});
  }
`
