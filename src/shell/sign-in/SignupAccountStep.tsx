/*
 * Makes an account for a signup flow, by form or through an account elsewhere, next to the flow's
 * own title and introduction. The outer component keeps the account that was sent, while the form
 * keeps what is being typed. Once the platform accepts the account, a message to check the mail
 * takes the form's place, and from there one can go back to correct the address. An address that
 * is already in use is told apart from other failures and gets its own ways on: logging in or
 * asking for a new password.
 */
import styled from '@emotion/styled'
import { type ReactNode, useState } from 'react'
import { isApiError } from '@/core/api/errors'
import { apiPost } from '@/core/api/request'
import { useI18n } from '@/core/i18n/useI18n'
import { useHistory } from '@/core/router/context'
import { useTenant } from '@/core/tenant/context'
import { TranslatedDocument } from '@/domain/display/TranslatedDocument'
import { publicRoutes } from '@/domain/publicRoutes'
import type { SignupFlow } from '@/domain/records/settings'
import { SocialSignOnButtons } from '@/domain/signOn/SocialSignOnButtons'
import { signupAccountSchema } from '@/domain/signOn/signupAccountSchema'
import { LinkBar } from '@/ui/buttons/LinkBar'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormField } from '@/ui/forms/FormField'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { PasswordInput } from '@/ui/inputs/text/PasswordInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { ReadNext } from '@/ui/overlays/ReadNext'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Flex } from '@/ui/primitives/layout/Flex'
import { SectionDivider } from '@/ui/primitives/layout/SectionDivider'
import { SplitPanel } from '@/ui/primitives/layout/SplitPanel'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Heading } from '@/ui/primitives/text/Heading'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { SmallNote } from '@/ui/primitives/text/SmallNote'
import { TextLink } from '@/ui/primitives/text/TextLink'
import { fontSize, space } from '@/ui/theme/styles'
import { ShortForm } from './ShortForm'

interface SignupAccountStepProps {
  flow: SignupFlow
  /** Only shows how the page looks. */
  preview?: boolean
}

/** The first step of a signup: makes an account. */
export function SignupAccountStep({ flow, preview = false }: SignupAccountStepProps) {
  const { t, tt, word } = useI18n('signup.steps.account')
  const { tenant } = useTenant()
  // Lives here because the form unmounts when the message shows. Who returns to correct their
  // address finds the other fields, the password included, as they were sent. Without a privacy
  // statement the consent starts as true, since no toggle will show to give it; with one it starts
  // as false.
  const [account, setAccount] = useState({
    ...emptyAccount,
    // the platform always wants it, also where there is nothing to agree to
    accept_privacy_statement: !tenant.privacy_statement_url,
  })
  // Going back sets just this to false; the account stays for the form to start from.
  const [isCreated, setIsCreated] = useState(false)
  const { title, intro_text } = flow.display_options
  // what staff still have to write is nothing to tell the people who sign up
  const missingTitle = preview ? word('untitled') : tenant.name
  // An empty title counts as missing too, because of || instead of ??.
  return (
    <SplitPanel title={tt(title) || missingTitle} content={<TranslatedDocument text={intro_text} />}>
      {isCreated ? (
        <ReadNext>
          <Flex vertical gap={3}>
            <Heading icon="envelope">{t('created.title')}</Heading>
            <Markdown source={t('created.message', { email: account.email })} />
            <LinkButton
              muted
              icon="pen"
              label={t('created.wrong-email')}
              onClick={() => setIsCreated(false)}
            />
          </Flex>
        </ReadNext>
      ) : (
        <>
          <AccountForm
            flow={flow}
            preview={preview}
            initialData={account}
            onCreated={(created) => {
              // The message names this address, and a corrected attempt starts from this data.
              setAccount(created)
              setIsCreated(true)
            }}
          />
          <SocialSignup flow={flow} />
        </>
      )}
    </SplitPanel>
  )
}

/**
 * The names are those of the form fields and of the data in the request, which gets the whole
 * object. A new field belongs here as well, since the Account type follows from it.
 */
const emptyAccount = {
  first_name: '',
  last_name_prefix: '',
  last_name: '',
  email: '',
  password: '',
  accept_privacy_statement: false,
}

type Account = typeof emptyAccount

/**
 * Required takes the question mark off `preview`: the outer component has filled in the default by
 * then.
 */
interface AccountFormProps extends Required<SignupAccountStepProps> {
  /** What was sent before, for who made a mistake in their address. */
  initialData: Account
  onCreated: (account: Account) => void
}

function AccountForm({ flow, preview, initialData, onCreated }: AccountFormProps) {
  const { t } = useI18n('signup.steps.account')
  const { tenant } = useTenant()
  // The address that was refused, not what the field holds now: who goes on typing still sees the
  // notice about the earlier one, and its link passes that one on.
  const [takenEmail, setTakenEmail] = useState<string>()
  const form = useForm({
    initialData,
    validation: signupAccountSchema,
    // Three ways out: success hands the account to the outer component, a taken address sets the
    // notice, and another failure goes on to the form engine.
    async onSubmit(account) {
      // Takes the old notice away while a new attempt runs.
      setTakenEmail(undefined)
      try {
        // The id of the flow and the tenant come after the spread, so nothing in the account can
        // replace them.
        await apiPost('/signup/signup_user_by_email', {
          data: { ...account, signup_flow_id: flow.id, tenant: tenant.id },
          deserialize: false,
        })
        onCreated(account)
      } catch (error) {
        // Thrown again, the error reaches useForm, and ShortForm can show it or leave it to the
        // fields. A taken address is swallowed here instead, so that it isn't told twice.
        if (!isApiError(error) || error.error?.type !== 'Signup_EmailAddressAlreadyTaken') throw error
        setTakenEmail(account.email)
      }
    },
  })
  // The toggle for the privacy statement depends on the same address as the initial consent above;
  // the two conditions have to stay each other's opposite, or the consent could be neither given
  // nor assumed. In a preview the button is disabled, so no account is made.
  return (
    <FullWidth>
      <Heading>{t('title')}</Heading>
      <ShortForm form={form}>
        <FormField name="first_name">
          <TextInput autoComplete="given-name" />
        </FormField>
        <FieldRow widths={[2, 5]}>
          <FormField name="last_name_prefix">
            <TextInput />
          </FormField>
          <FormField name="last_name">
            <TextInput autoComplete="family-name" />
          </FormField>
        </FieldRow>
        <FormField name="email">
          <TextInput type="email" icon="at" autoComplete="off" />
        </FormField>
        <FormField name="password">
          <PasswordInput icon="lock" />
        </FormField>
        {tenant.privacy_statement_url && (
          <FormField name="accept_privacy_statement" hideLabel>
            <Toggle label={t('intro', undefined, { tags: [PrivacyLink] })} />
          </FormField>
        )}
        {takenEmail && <EmailTaken email={takenEmail} />}
        <SubmitButton size="large" rightIcon="arrow-right" label={t('submit')} disabled={preview} />
      </ShortForm>
    </FullWidth>
  )
}

function EmailTaken({ email }: { email: string }) {
  const { t } = useI18n('signup.steps.account.email-taken')
  const history = useHistory()
  return (
    <Callout error variant="danger" icon="envelope" title={t('title')} message={t('message')}>
      <LinkBar
        links={[
          { label: t('login'), linkTo: publicRoutes.home },
          {
            label: t('forgot-password'),
            muted: true,
            // A click handler instead of linkTo, because the address travels along in the history
            // state. The reset page fills it in from there.
            onClick: () => history.push(publicRoutes.forgotPassword.index, { email }),
          },
        ]}
      />
    </Callout>
  )
}

/** The way in for people who have an account elsewhere. */
function SocialSignup({ flow }: { flow: SignupFlow }) {
  const { t } = useI18n('signup.steps.account')
  const { tenant } = useTenant()
  const history = useHistory()
  const [error, setError] = useState<string>()
  // Below the hooks, which have to run in the same order at each render. Being enabled isn't
  // enough: with an empty list of providers there would be a divider and an introduction without
  // buttons.
  if (!tenant.social_sign_on_enabled || !tenant.social_sign_on_providers.length) return null
  return (
    <FullWidth>
      <SectionDivider />
      <Markdown source={t('social-sign-on.intro')} />
      <SocialSignOnButtons
        action="signup"
        userType={flow.user_type}
        signupFlow={flow}
        onError={setError}
        onSuccess={() => history.push(publicRoutes.signup.basics)}
      />
      {tenant.privacy_statement_url && (
        <SmallNote>{t('auto-privacy', undefined, { tags: [PrivacyLink] })}</SmallNote>
      )}
      {error && <Callout error={error} />}
    </FullWidth>
  )
}

/**
 * Handed to the translation as a tag and given nothing but the text to wrap, so it looks up the
 * address itself. A null address becomes undefined, which leaves the href out.
 */
function PrivacyLink({ children }: { children?: ReactNode }) {
  const { privacy_statement_url } = useTenant().tenant
  return (
    <TextLink href={privacy_statement_url ?? undefined} target="_blank" rel="noopener">
      {children}
    </TextLink>
  )
}

/**
 * Shared by the form and the social sign-on, so that both take the same width and text size within
 * the panel.
 */
const FullWidth = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(3)};
  width: 100%;
  font-size: ${fontSize(2)};
`
