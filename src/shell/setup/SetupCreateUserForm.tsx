/*
 * Creates the first user of a tenant and signs that user in with the password just typed. The
 * e-mail address comes from the caller and can't be edited; the names and the password are checked
 * by the schema before they go out with the install key. The request and the sign-in run one after
 * the other in the submit handler, while the mutation's state goes to the window around the form.
 */
import { useAuth } from '@/core/auth/context'
import type { Tenant } from '@/core/tenant/tenant'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormField } from '@/ui/forms/FormField'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import { PasswordInput } from '@/ui/inputs/text/PasswordInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { Row } from '@/ui/primitives/layout/Row'
import { useWindowQueryState } from '@/ui/windows/windowContext'
import { ShortForm } from '../sign-in/ShortForm'
import { type SetupCreateUserData, setupCreateUserSchema } from './setupCreateUserSchema'
import { useSetupCreateUserMutation } from './setupRequests'

interface SetupCreateUserFormProps {
  /**
   * Just the id is needed, to ask for a token with this tenant.
   */
  tenant: Pick<Tenant, 'id'>
  emailAddress: string
  installKey: string
}

export function SetupCreateUserForm({ tenant, emailAddress, installKey }: SetupCreateUserFormProps) {
  const { createToken } = useAuth()
  const { mutateAsync, isPending, error } = useSetupCreateUserMutation(installKey)
  useWindowQueryState(isPending, error)
  // Only the address is filled in beforehand; the schema also requires both names and a password
  // of at least 8 characters.
  const form = useForm<SetupCreateUserData>({
    initialData: { email: emailAddress },
    validation: setupCreateUserSchema,
    async onSubmit(data) {
      // A rejection ends the handler here, so no token is asked for a user that wasn't created.
      await mutateAsync(data)
      // Has to come second, since the account must exist first. The mutation has by then had the
      // tenant read again, so this step may already be making way for the next; the handler runs
      // on regardless.
      await createToken(tenant.id, data.email, data.password)
    },
  })
  return (
    <ShortForm form={form}>
      <FormField name="email" label="E-mailadres">
        <TextInput readOnly autoComplete="username" />
      </FormField>
      <Row>
        <FormField name="first_name" label="Voornaam" autoFocus>
          <TextInput autoComplete="given-name" />
        </FormField>
        <FormField name="last_name" label="Achternaam">
          <TextInput autoComplete="family-name" />
        </FormField>
      </Row>
      <FormField name="password" label="Wachtwoord">
        <PasswordInput minLength={8} />
      </FormField>
      <SubmitButton label="Ga verder" icon="arrow-right" />
    </ShortForm>
  )
}
