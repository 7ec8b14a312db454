/*
 * Signs a user in, or up, through an outside account, in a popup that starts at the platform's
 * redirect address. An answer comes back along one of two ways: as a message from the popup,
 * handled in `handleAnswer`, or in the query of the app's own address. Errors of both ways end in
 * `reportError`, which hands a translated text to `onError`; only the popup's message can bring a
 * user and token.
 */
import { useEffect, useEffectEvent } from 'react'
import { appConfig } from '@/core/api/config'
import { useAuth } from '@/core/auth/context'
import type { UserType } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { useLocation } from '@/core/router/context'
import { routeWithQuery } from '@/core/routes/paths'
import { useTenant } from '@/core/tenant/context'
import type { SignupFlow } from '@/domain/records/settings'
import { Button } from '@/ui/buttons/Button'
import { useIsFormPreview } from '@/ui/forms/FormPreview'
import { findReturnedError, readSignOnMessage, type SignOnAction } from './signOnOutcome'
import { SocialSignOnProvider } from './socialSignOnProvider'
import { useSignOnPopup } from './useSignOnPopup'

export interface SocialSignOnProps {
  action: SignOnAction
  /** Who signs up. */
  userType?: UserType
  signupFlow?: Pick<SignupFlow, 'id'>
  onError?: (message: string) => void
  onSuccess?: () => void
}

const errorKeys = ['EmailAddressMismatch', 'EmailAddressTaken', 'UserNotFound']

/** Signs in, or makes an account, with an account elsewhere. */
export function SocialSignOnButton({
  provider,
  action,
  userType,
  signupFlow,
  onError,
  onSuccess,
}: SocialSignOnProps & { provider: SocialSignOnProvider }) {
  const { t } = useI18n('components.social-sign-on')
  const { tenant } = useTenant()
  const { setUserAndTokenFromSSO } = useAuth()
  const { search } = useLocation()
  const openPopup = useSignOnPopup()
  const { driver, title, icon, backgroundColor, foregroundColor } = SocialSignOnProvider.enum[provider]
  const label = t(`button.${action}`, { provider: title })

  // `UserNotFound` has a text of its own, `error.UserNotFound`; a code outside the list, such as
  // `NoEmailAddress`, becomes `error.other` with the code filled in.
  const reportError = (code: string) =>
    onError?.(errorKeys.includes(code) ? t(`error.${code}`) : t('error.other', { error: code }))
  // Reads the latest `onError` and `t` without making them dependencies, so the effect below
  // reports a code when it appears and not again whenever the parent renders.
  const reportReturnedError = useEffectEvent(reportError)
  const returnedError = findReturnedError(search, driver, action)
  useEffect(() => {
    if (returnedError) reportReturnedError(returnedError)
  }, [returnedError])

  function handleAnswer(text: string) {
    try {
      const outcome = readSignOnMessage(text)
      if ('errorCode' in outcome) return reportError(outcome.errorCode)
      setUserAndTokenFromSSO(outcome.user, outcome.token)
      onSuccess?.()
    } catch (error) {
      console.error('Unreadable answer of a sign-on', error)
    }
  }

  function handleClick() {
    const address = routeWithQuery(`${appConfig.apiUrl}/auth/${driver}/redirect`)({
      tenant: tenant.id,
      action,
      type: userType,
      flow: signupFlow?.id,
    })
    // The popup has to open within the click itself: browsers tend to block one that opens later.
    if (!openPopup(address, label, handleAnswer)) onError?.(t('error.popup-blocked'))
  }

  return (
    <Button
      label={label}
      icon={icon}
      disabled={useIsFormPreview()}
      style={{ background: backgroundColor, color: foregroundColor }}
      onClick={handleClick}
    />
  )
}
