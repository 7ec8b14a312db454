/*
 * Asks for an e-mail address, posts it with the tenant's id and then shows a confirmation in the
 * same window. One piece of state, `request`, decides between form and confirmation. The page
 * serves at its own address and in place of the login form, where onReturn brings the form back
 * without a change of path.
 */
import { useState } from 'react'
import { z } from 'zod/v3'
import { apiPost } from '@/core/api/request'
import { useI18n } from '@/core/i18n/useI18n'
import { useTenant } from '@/core/tenant/context'
import { publicRoutes } from '@/domain/publicRoutes'
import { LinkBar } from '@/ui/buttons/LinkBar'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormField } from '@/ui/forms/FormField'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { ReadNext } from '@/ui/overlays/ReadNext'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { emailSchema } from '@/ui/validators/contactSchemas'
import { ShortForm } from './ShortForm'
import { SignInWindow } from './SignInWindow'

const requestSchema = z.object({ email: emailSchema })

interface RequestPasswordResetProps {
  /**
   * Fills in the field beforehand; left out, it starts empty.
   */
  email?: string
  /** By default the way back leads to the home page. */
  onReturn?: () => void
}

/** Has a link mailed to someone who forgot their password. */
export default function RequestPasswordReset({ email = '', onReturn }: RequestPasswordResetProps) {
  const { t } = useI18n('main.request-password-reset')
  const { tenant } = useTenant()
  // Undefined until the platform has answered, and afterwards the record that fills in the
  // confirmation.
  const [request, setRequest] = useState<object>()

  const form = useForm<z.infer<typeof requestSchema>>({
    initialData: { email },
    validation: requestSchema,
    // If apiPost rejects, `request` stays undefined and the form stays on screen with what was
    // typed.
    async onSubmit(data) {
      const { records } = await apiPost('/actions/request_password_reset', {
        data: { ...data, tenant: tenant.id },
      })
      // Without a record an empty object takes its place: it is truthy, so the confirmation shows
      // all the same.
      setRequest(records[0] ?? {})
    },
  })

  return (
    <SignInWindow title={t('title')} icon="envelope">
      {request ? (
        <ReadNext>
          <Markdown source={t('requested', { ...request })} />
        </ReadNext>
      ) : (
        <>
          <Markdown source={t('intro')} />
          <ShortForm form={form}>
            <FormField name="email" autoFocus>
              <TextInput type="email" icon="at" autoComplete="username" />
            </FormField>
            <SubmitButton icon="envelope" label={t('submit')} />
          </ShortForm>
        </>
      )}
      <LinkBar
        links={[
          {
            label: t('login'),
            muted: true,
            ...(onReturn ? { onClick: onReturn } : { linkTo: publicRoutes.home }),
          },
        ]}
      />
    </SignInWindow>
  )
}
