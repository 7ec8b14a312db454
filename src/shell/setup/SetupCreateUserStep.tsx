/*
 * Offers two ways to make the first user: a form with a password, or a sign-on provider when the
 * tenant has one. The sign-up address is fetched first, and without it neither way is shown. The
 * form handles its own request and sign-in, whereas a provider's success comes back here and
 * starts the reading of the current user and the tenant. Loading and errors from these sources are
 * joined into one state for the window.
 */
import { useState } from 'react'
import { useCurrentUserQuery } from '@/core/actions/useCurrentUserQuery'
import { useTenant } from '@/core/tenant/context'
import { SocialSignOnButtons } from '@/domain/signOn/SocialSignOnButtons'
import { SectionDivider } from '@/ui/primitives/layout/SectionDivider'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { WindowSection } from '@/ui/windows/WindowSection'
import { useWindowQueryState } from '@/ui/windows/windowContext'
import { SetupCreateUserForm } from './SetupCreateUserForm'
import { useSetupEmailAddressQuery } from './setupRequests'

export function SetupCreateUserStep({ installKey }: { installKey: string }) {
  const { tenant, refetch } = useTenant()
  const [hasSignedOn, setHasSignedOn] = useState(false)
  const [signOnError, setSignOnError] = useState<string>()
  const emailAddress = useSetupEmailAddressQuery(installKey)
  // Stays disabled until a provider reports success, because before that there is no user from
  // this step to read.
  const currentUser = useCurrentUserQuery({ enabled: hasSignedOn })
  // While either query loads, the indicator takes the place of the form and the provider buttons.
  const isLoading = emailAddress.isLoading || currentUser.isLoading
  // One error is passed on at a time: a failed address goes before a failed current user, and that
  // before a failed sign-on.
  useWindowQueryState(isLoading, emailAddress.error ?? currentUser.error ?? signOnError)

  function handleSignOn() {
    setHasSignedOn(true)
    // The tenant's state selects the step, so it must be read again before the page can move on.
    void refetch()
  }

  return (
    <WindowSection title="Gebruiker aanmaken" icon="user-plus">
      {isLoading && <LoadingIndicator message="Bezig met ophalen van de gebruiker" />}
      {!isLoading && emailAddress.data && (
        <>
          <SetupCreateUserForm tenant={tenant} emailAddress={emailAddress.data} installKey={installKey} />
          {tenant.social_sign_on_providers.length > 0 && (
            <>
              <SectionDivider />
              <SocialSignOnButtons
                action="signup"
                userType="Staff"
                onError={setSignOnError}
                onSuccess={handleSignOn}
              />
            </>
          )}
        </>
      )}
    </WindowSection>
  )
}
