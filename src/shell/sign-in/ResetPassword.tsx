/*
 * Checks a mailed link with the platform and, if it holds, lets its owner choose a new password.
 * The check decides what shows: a loading screen, a retry when it failed without a refusal, a way
 * to ask for a new link after a refusal, or the form. After the form has been sent, isReset swaps
 * it for a button to the sign-in. That button first deals with whoever is signed in on this
 * device.
 */
import { useState } from 'react'
import { z } from 'zod/v3'
import { useActionSteps } from '@/core/actions/useActionSteps'
import { useApiQuery } from '@/core/actions/useApiQuery'
import { apiPost } from '@/core/api/request'
import { useAuth } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useHistory } from '@/core/router/context'
import { useCoreScreens } from '@/core/screens/context'
import { useTenant } from '@/core/tenant/context'
import { publicRoutes } from '@/domain/publicRoutes'
import { Button } from '@/ui/buttons/Button'
import { LinkBar } from '@/ui/buttons/LinkBar'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormField } from '@/ui/forms/FormField'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import { PasswordInput } from '@/ui/inputs/text/PasswordInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { ReadNext } from '@/ui/overlays/ReadNext'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { AccountName } from './AccountName'
import { isRefusal } from './isRefusal'
import { RetryScreen } from './RetryScreen'
import { ShortForm } from './ShortForm'
import { SignInWindow } from './SignInWindow'
import { useLogout } from './useLogout'

interface ResetPasswordProps {
  /** None when the link is damaged. */
  email: string | undefined
  token: string
}

/**
 * Six characters at least for the password; the repeated one just has to be filled in here. Both
 * are sent along to the platform.
 */
const passwordSchema = z.object({
  password: z.string().min(6),
  password_confirm: z.string().min(1),
})

/** Where the mailed link leads: sets a new password. */
export default function ResetPassword(link: ResetPasswordProps) {
  const { t } = useI18n('main.reset-password')
  const { LoadingScreen } = useCoreScreens()
  const [isReset, setIsReset] = useState(false)
  const { isPending, isFetching, error, refetch } = useLinkCheck(link)
  // A retry after an error shows the loading screen again. Fetching without an error doesn't,
  // because that would unmount the form and lose what was typed.
  if (isPending || (error && isFetching)) return <LoadingScreen />
  // A refusal falls through to the window below: asking again wouldn't change it, while a new link
  // may help.
  if (error && !isRefusal(error)) return <RetryScreen error={error} onRetry={refetch} />
  return (
    <SignInWindow title={t('title')} icon="key">
      {isReset ? (
        <>
          <ReadNext>
            <Markdown source={t('success.intro')} />
          </ReadNext>
          <LoginButton email={link.email} />
        </>
      ) : error ? (
        <>
          <Callout error={error} />
          <Button icon="envelope" label={t('try-again')} linkTo={publicRoutes.forgotPassword.index} />
        </>
      ) : (
        <NewPasswordForm {...link} onReset={() => setIsReset(true)} />
      )}
    </SignInWindow>
  )
}

/** Leads to the sign-in, and not into the account of somebody else who is signed in here. */
function LoginButton({ email }: Pick<ResetPasswordProps, 'email'>) {
  const { t } = useI18n('main.reset-password')
  // The state as it was at the last render, so at most one of the two fetches below runs in a
  // click.
  const { user, state, fetchUnlockMethods, fetchVerificationMethods } = useAuth()
  const history = useHistory()
  const logout = useLogout({ isOther: true })
  const isOther = user !== null && user.email.toLowerCase() !== email?.toLowerCase()
  // The order matters: the methods are fetched, or the other user is logged out, before the home
  // page opens. If the logout doesn't succeed, the page stays where it is.
  async function handleLogin() {
    // what waits here for a code or an unlock may have ended with the old password
    if (state === 'Locked' && !isOther) await fetchUnlockMethods()
    if (state === 'PendingVerification' && !isOther) await fetchVerificationMethods()
    if (!isOther || (await logout())) history.push(publicRoutes.home)
  }
  return <Button icon="sign-in-alt" label={t('success.login')} onClick={handleLogin} />
}

/** Asks once: a later answer must not take away a password that is half typed. */
function useLinkCheck({ email, token }: ResetPasswordProps) {
  // An endless staleTime keeps an answer from being asked for again when the window regains focus,
  // and without retries the first failure shows at once. With a gcTime of 0 the answer is dropped
  // when the page goes, so opening the link later checks it anew.
  const { tenant } = useTenant()
  return useApiQuery(
    '/actions/validate_password_reset',
    // that it is no refusal says enough
    { params: { tenant: tenant.id, email, token }, deserialize: false, needsContent: false },
    { retry: false, staleTime: Number.POSITIVE_INFINITY, gcTime: 0 },
    true,
  )
}

/**
 * A missing address becomes an empty string, for AccountName as well as for the request.
 */
function NewPasswordForm({ email = '', token, onReset }: ResetPasswordProps & { onReset: () => void }) {
  const { t } = useI18n('main.reset-password')
  const { tenant } = useTenant()
  const { waitForAnswer } = useActionSteps()
  const form = useForm<z.infer<typeof passwordSchema>>({
    initialData: { password: '', password_confirm: '' },
    validation: passwordSchema,
    async onSubmit(passwords) {
      // the link works once: who got no answer may be able to sign in already
      await waitForAnswer(
        apiPost('/actions/reset_password', {
          data: { tenant: tenant.id, email, token, ...passwords },
          deserialize: false,
          isToldBySender: true,
        }),
      )
      // Reached after waitForAnswer resolves. If it rejects, the form stays, so that the passwords
      // can be sent again.
      onReset()
    },
  })
  return (
    <>
      <Markdown source={t('intro')} />
      <ShortForm form={form}>
        <AccountName email={email} />
        <FormField name="password" autoFocus>
          <PasswordInput icon="lock" />
        </FormField>
        <FormField name="password_confirm">
          <TextInput type="password" icon="lock" autoComplete="new-password" />
        </FormField>
        <SubmitButton icon="key" label={t('submit')} />
      </ShortForm>
      <LinkBar links={[{ label: t('login'), muted: true, linkTo: publicRoutes.home }]} />
    </>
  )
}
