/*
 * Asks for the password of the user who is known already and unlocks the token with it. A failure
 * is not drawn here: it lands in the auth context, from which AuthLayout shows it.
 */
import { z } from 'zod/v3'
import { useAuth } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormField } from '@/ui/forms/FormField'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { AccountName } from '../AccountName'
import { ShortForm } from '../ShortForm'
import { useFocusAfterFailure } from '../useFocusAfterFailure'

/**
 * Stops a password of five characters in the form, before it gets to onSubmit; six will do.
 */
const passwordSchema = z.object({ password: z.string().min(6) })

export function UnlockWithPassword() {
  const { t } = useI18n('auth.unlock.password')
  const { user, error, unlockTokenWithPassword } = useAuth()
  // After a failure the field gets the focus with its text selected, so typing replaces the
  // refused password.
  const passwordInput = useFocusAfterFailure(error)
  const form = useForm<z.infer<typeof passwordSchema>>({
    initialData: { password: '' },
    validation: passwordSchema,
    onSubmit: ({ password }) => unlockTokenWithPassword(password),
  })
  return (
    <>
      <Markdown source={t('intro')} />
      <ShortForm form={form}>
        {user && <AccountName email={user.email} />}
        <FormField name="password" autoFocus>
          <TextInput ref={passwordInput} type="password" icon="lock" autoComplete="current-password" />
        </FormField>
        <SubmitButton icon="unlock" label={t('submit')} />
      </ShortForm>
    </>
  )
}
