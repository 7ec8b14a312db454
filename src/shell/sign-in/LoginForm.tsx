/*
 * Trades an e-mail address and a password for a token, for two kinds of visitor: someone who isn't
 * known yet, and someone whose sign-in has ended and whose `user` is still there. The second gets
 * a warning instead of the introduction, and the focus starts at the password. What goes wrong
 * with a password comes from useAuth, what goes wrong at a social sign-on is kept here, and the
 * window shows one of the two. Switching to another tenant first clears what the known user left
 * behind.
 */
import { isString } from 'es-toolkit'
import { useStore } from 'jotai'
import { useState } from 'react'
import { z } from 'zod/v3'
import { useAuth } from '@/core/auth/context'
import { useDevice } from '@/core/device/context'
import { useLocalStorageValue } from '@/core/device/useLocalStorageValue'
import { useI18n } from '@/core/i18n/useI18n'
import { useHistory } from '@/core/router/context'
import { forgetOtherCopies } from '@/core/store/forgetCopies'
import { useTenant } from '@/core/tenant/context'
import { publicRoutes } from '@/domain/publicRoutes'
import { SocialSignOnButtons } from '@/domain/signOn/SocialSignOnButtons'
import { LinkBar } from '@/ui/buttons/LinkBar'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormField } from '@/ui/forms/FormField'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Text } from '@/ui/primitives/text/Text'
import { emailSchema } from '@/ui/validators/contactSchemas'
import { BackendSettingsTrigger } from '../guards/BackendSettingsTrigger'
import { ShortForm } from './ShortForm'
import { SignInWindow } from './SignInWindow'
import { useFocusAfterFailure } from './useFocusAfterFailure'

/**
 * The password just has to be filled in. The six characters that ResetPassword wants for a new one
 * are not asked here.
 */
const loginSchema = z.object({ email: emailSchema, password: z.string().min(1) })

/** Logs in with an e-mail address and a password, or an account elsewhere. */
export function LoginForm({ onForgotPassword }: { onForgotPassword: (email: string) => void }) {
  const { t } = useI18n('auth.login')
  const { tenant, unsetTenant } = useTenant()
  const { isMobileApp } = useDevice()
  const store = useStore()
  const { user, createToken, clearStoredPassword, error, isExecutingAction } = useAuth()
  const history = useHistory()
  const [knownEmail, setKnownEmail] = useLocalStorageValue('find-tenant-for-email', isString)
  // an attempt makes the device forget the address; who mistyped their password still needs it
  const [firstEmail] = useState(knownEmail)
  // Goes before the error of useAuth in the window, so it has to be cleared before another
  // attempt.
  const [signOnError, setSignOnError] = useState<string>()
  const passwordInput = useFocusAfterFailure(error)
  // a phone's keyboard would cover half of the page before anyone has read it
  const isTouchOrSmall = useIsTouchOrSmallScreen()

  // The remembered address goes before that of the known user, and without either the field starts
  // empty. An empty string that was stored counts as remembered, since ?? passes over null and
  // undefined alone.
  const form = useForm<z.infer<typeof loginSchema>>({
    initialData: { email: firstEmail ?? user?.email ?? '', password: '' },
    validation: loginSchema,
    async onSubmit({ email, password }) {
      // Otherwise an old social sign-on error would hide what this attempt has to say.
      setSignOnError(undefined)
      await createToken(tenant.id, email, password)
      // Runs unless createToken throws, so also after a failure that is told through `error`
      // alone. The field keeps its text, as the form started from firstEmail.
      setKnownEmail(null)
    },
  })

  // Not in the mobile app, and not for a tenant that has it enabled with an empty list of
  // providers.
  const offersSocialSignOn =
    !isMobileApp && tenant.social_sign_on_enabled && tenant.social_sign_on_providers.length > 0

  function handleSwitch() {
    // of whose sign-in has ended, the page is none of another agency's, and the rest may never be asked for again
    if (user) {
      // Replaces the entry instead of adding one, so that a step back doesn't return to the page
      // of the former tenant.
      history.replace(publicRoutes.home)
      clearStoredPassword()
      // Not waited for, and a failure is ignored: the switch goes on either way.
      forgetOtherCopies(tenant.id).catch(() => {})
    }
    unsetTenant?.()
  }

  // The button for a forgotten password reads the address from the store at the moment of the
  // click. It passes on what is typed by then, valid or not, and this component needn't render at
  // every key.
  return (
    <SignInWindow
      title={<BackendSettingsTrigger>{t('title')}</BackendSettingsTrigger>}
      error={signOnError ?? error}
      isLoading={Boolean(isExecutingAction)}
    >
      {user ? (
        <Callout variant="warning" icon="exclamation-triangle" message={t('ended')} />
      ) : (
        <Text>{t('intro', { tenant: tenant.name })}</Text>
      )}
      <ShortForm form={form}>
        <FormField name="email" autoFocus={!isTouchOrSmall && !user}>
          <TextInput type="email" icon="at" autoComplete="username" />
        </FormField>
        <FormField name="password" autoFocus={!isTouchOrSmall && Boolean(user)}>
          <TextInput ref={passwordInput} type="password" icon="lock" autoComplete="current-password" />
        </FormField>
        <SubmitButton icon="sign-in-alt" label={t('submit')} />
      </ShortForm>
      <LinkBar>
        <LinkButton
          label={t('forgot-password')}
          icon="envelope"
          muted
          onClick={() => onForgotPassword(store.get(form.atoms.formDataSelector).email)}
        />
        {unsetTenant && (
          <LinkButton label={t('switch-tenant')} icon="building" muted onClick={handleSwitch} />
        )}
      </LinkBar>
      {offersSocialSignOn && <SocialSignOnButtons action="login" onError={setSignOnError} />}
    </SignInWindow>
  )
}
