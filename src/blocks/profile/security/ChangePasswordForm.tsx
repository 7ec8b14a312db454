/*
 * Takes a new password twice and sends it, with the user's id, to the change_password server
 * action. The form's schema checks the length and the match. Once the action succeeds, the user of
 * the form is compared with the one who is signed in, to decide whether the stored password has to
 * be renewed as well.
 */
import { useMemo } from 'react'
import { z } from 'zod/v3'
import { useServerAction } from '@/core/actions/useServerAction'
import { useAuth } from '@/core/auth/context'
import type { User } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import type { PasswordChange } from '@/domain/actions/account'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { PasswordInput } from '@/ui/inputs/text/PasswordInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Markdown } from '@/ui/primitives/text/Markdown'

interface ChangePasswordFormProps {
  user: User
  /** Where to go once it is changed. */
  redirectTo?: string | false
}

/**
 * Used for both fields, so each needs six characters or more: 'abcde' is refused, 'abcdef' passes.
 */
const password = z.string().min(6)

export function ChangePasswordForm({ user, redirectTo = false }: ChangePasswordFormProps) {
  const { t } = useI18n('components.profiles.change-password')
  const { user: signedInUser, renewStoredPassword } = useAuth()
  const changePassword = useServerAction({
    action: 'change_password',
    toastMessage: t('success'),
    redirectTo: redirectTo || null,
    // The user of the form can be someone else than the one who is signed in, whose stored
    // password must then stay as it is.
    onSuccess(_, { password }) {
      if (user.id === signedInUser?.id) renewStoredPassword(password)
    },
  })
  // Memoised on the user's id, the initial data stays the same object from one render to the next.
  // A mismatch is reported at password_confirm, so that it belongs to the second field and not to
  // the form as a whole.
  const form = useForm<PasswordChange>({
    initialData: useMemo(() => ({ user_id: user.id, password: '', password_confirm: '' }), [user.id]),
    validation: z
      .object({ password, password_confirm: password })
      .refine((data) => data.password === data.password_confirm, {
        path: ['password_confirm'],
        message: t('password-dont-match'),
      }),
    onSubmit: changePassword,
    autoResetAfterSubmit: true,
  })
  return (
    <Form form={form}>
      <FormSection>
        <Markdown source={t('intro')} />
        <FieldRow>
          <FormField name="password" label={t('new-password')}>
            <PasswordInput />
          </FormField>
          <FormField name="password_confirm" label={t('confirm-password')}>
            <PasswordInput hideStrengthBar autoComplete="new-password" />
          </FormField>
        </FieldRow>
      </FormSection>
      <FormActions submit={{ label: t('submit') }} />
    </Form>
  )
}
