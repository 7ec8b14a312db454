/*
 * Draws the part of a login that explains the chosen verification method and, where that method
 * expects one, takes a code. The outer form reads the icon and the need for a code from the
 * method's enum entry; the inner one checks the code's length and hands it to the auth context. An
 * error in that same context reaches the user through an effect that opens a dialog.
 */
import { isEqual } from 'es-toolkit/predicate'
import { useEffect, useRef } from 'react'
import { z } from 'zod/v3'
import { useAuth } from '@/core/auth/context'
import { VerificationMethod, verificationCodeLength } from '@/core/auth/methods'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { LinkBar } from '@/ui/buttons/LinkBar'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormField } from '@/ui/forms/FormField'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import { toIconName } from '@/ui/icons/toIconName'
import { PinCodeInput } from '@/ui/inputs/text/PinCodeInput'
import { Heading } from '@/ui/primitives/text/Heading'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { ShortForm } from '../ShortForm'
import { KnownMethods } from './KnownMethods'

/** Takes the code that the user got. */
export function VerificationCodeForm({ method }: { method: VerificationMethod }) {
  const { t } = useI18n('auth.verify.form')
  const { cancelVerificationMethod } = useAuth()
  const { icon, expectCode } = VerificationMethod.enum[method]
  // Called here and not in CodeForm, so that a method without a code field also shows its
  // failures.
  useFailureDialog()
  return (
    <KnownMethods>
      {(methods) => (
        <>
          <Heading element="h3" icon={toIconName(icon)} color="primary">
            {t(`${method}.title`)}
          </Heading>
          <Markdown source={t(`${method}.intro`)} />
          {expectCode && <CodeForm />}
          <LinkBar
            links={[
              { label: t('no-code-received'), muted: true, onClick: cancelVerificationMethod },
              ...(methods.length > 1
                ? [{ label: t('try-different-method'), muted: true, onClick: cancelVerificationMethod }]
                : []),
            ]}
          />
        </>
      )}
    </KnownMethods>
  )
}

const codeSchema = z.object({ code: z.string().length(verificationCodeLength) })

function CodeForm() {
  const { word } = useI18n()
  const { verifyToken } = useAuth()
  // A completed code moves the focus to this button but doesn't submit; the user still confirms
  // it.
  const submitButton = useRef<HTMLButtonElement>(null)
  const form = useForm<z.infer<typeof codeSchema>>({
    initialData: { code: '' },
    validation: codeSchema,
    // The field is emptied only once verifyToken resolves; a rejection would skip that step and
    // leave the code in place.
    async onSubmit({ code }, setValue) {
      await verifyToken(code)
      setValue('code', '')
    },
  })
  return (
    <ShortForm form={form}>
      <FormField name="code" hideLabel autoFocus>
        <PinCodeInput
          length={verificationCodeLength}
          center
          onCompleted={() => submitButton.current?.focus()}
        />
      </FormField>
      <SubmitButton ref={submitButton} rightIcon="arrow-right" label={word('continue')} />
    </ShortForm>
  )
}

/** Each failure gets a dialog of its own; the same one that is drawn again doesn't. */
function useFailureDialog(): void {
  const { error } = useAuth()
  const feedback = useFeedback()
  // A ref, because remembering the error must not cause another draw.
  const shown = useRef<Error>(null)
  useEffect(() => {
    // Compares by content, so a new object that holds the same failure opens no second dialog.
    if (isEqual(shown.current, error)) return
    // Remembered before the check for an error, so a cleared error counts too: failure A, none,
    // then A again gives two dialogs.
    shown.current = error
    if (error) void feedback?.showError(error)
  }, [error, feedback])
}
