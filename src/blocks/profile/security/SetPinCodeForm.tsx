/*
 * Shows one of two forms, chosen by whether the user has a pin_code_set_at. Without it, a form
 * asks for a new code twice and for a password, and calls change_pin_code; with it, a form without
 * fields calls unset_pin_code. Neither redirects, and neither keeps track of the choice itself: it
 * is read from the user that is passed in, so the other form appears when that record has changed.
 */
import { useMemo } from 'react'
import { z } from 'zod/v3'
import { useServerAction } from '@/core/actions/useServerAction'
import type { User } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import type { PinCodeChange } from '@/domain/actions/account'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { PasswordInput } from '@/ui/inputs/text/PasswordInput'
import { PinCodeInput } from '@/ui/inputs/text/PinCodeInput'
import { Markdown } from '@/ui/primitives/text/Markdown'

/**
 * Shared by the schema and both code inputs, which have to agree: an input with fewer places could
 * never give a code that passes.
 */
const pinLength = 5

interface SetPinCodeFormProps {
  user: User
  /** By default it does: on a page with other forms that would scroll past them. */
  takesFocus?: boolean
}

/** Sets the code that unlocks the app, or takes away the one that there is. */
export const SetPinCodeForm = ({ user, takesFocus = true }: SetPinCodeFormProps) =>
  user.pin_code_set_at ? (
    <UnsetPinCodeForm user={user} />
  ) : (
    <NewPinCodeForm user={user} takesFocus={takesFocus} />
  )

/**
 * Required, because SetPinCodeForm has filled in the default of takesFocus already.
 */
function NewPinCodeForm({ user, takesFocus }: Required<SetPinCodeFormProps>) {
  const { t } = useI18n('auth.pin-code.setup')
  const changePinCode = useServerAction({
    action: 'change_pin_code',
    toastMessage: t('success'),
    redirectTo: null,
  })
  // The repeated code needs no length of its own, since it has to equal one of exactly pinLength
  // characters: '12345' with '1234' passes the first check and fails on the match, which is
  // reported at pin_code_confirm.
  const form = useForm<PinCodeChange>({
    initialData: useMemo(
      () => ({ user_id: user.id, password: '', pin_code: '', pin_code_confirm: '' }),
      [user.id],
    ),
    validation: z
      .object({ pin_code: z.string().length(pinLength), pin_code_confirm: z.string() })
      .refine((data) => data.pin_code === data.pin_code_confirm, {
        path: ['pin_code_confirm'],
        message: t('pin-code-dont-match'),
      }),
    onSubmit: changePinCode,
    autoResetAfterSubmit: true,
  })
  return (
    <Form form={form}>
      <FormSection>
        <Markdown source={t('intro')} />
        <FormField name="pin_code">
          <PinCodeInput length={pinLength} password disablePaste autoFocus={takesFocus} />
        </FormField>
        <FormField name="pin_code_confirm">
          <PinCodeInput length={pinLength} password disablePaste />
        </FormField>
        <FormField name="password" info={t('why-password')}>
          <PasswordInput hideStrengthBar />
        </FormField>
      </FormSection>
      <FormActions />
    </Form>
  )
}

/**
 * There is nothing to fill in, hence no schema: the id of the user is all that the action gets.
 */
function UnsetPinCodeForm({ user }: { user: User }) {
  const { t } = useI18n('auth.pin-code.unset')
  const unsetPinCode = useServerAction({
    action: 'unset_pin_code',
    toastMessage: t('success'),
    redirectTo: null,
  })
  const form = useForm({
    initialData: useMemo(() => ({ user_id: user.id }), [user.id]),
    onSubmit: unsetPinCode,
  })
  return (
    <Form form={form}>
      <FormSection>
        <Markdown source={t('intro')} />
      </FormSection>
      <FormActions submit={{ icon: 'undo', label: t('submit') }} />
    </Form>
  )
}
