/*
 * Turns an e-mail address into one chosen agency, in one or two steps. The submitted address goes
 * through `handleSubmit` to the server. A single match goes straight to `onSelectTenant`, while
 * several are kept in state and replace the form with a list, where a click makes the same call.
 * Opening the chosen agency is left to the parent. Going back from the list clears both the
 * matches and the remembered address.
 */
import styled from '@emotion/styled'
import { isString } from 'es-toolkit'
import { useState } from 'react'
import { z } from 'zod/v3'
import { apiPost } from '@/core/api/request'
import { useLocalStorageValue } from '@/core/device/useLocalStorageValue'
import type { TenantMatch } from '@/core/tenant/tenant'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormField } from '@/ui/forms/FormField'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { Text } from '@/ui/primitives/text/Text'
import { borderLine, radius, space, themeColor } from '@/ui/theme/styles'
import { ShortForm } from '../sign-in/ShortForm'
import { SignInWindow } from '../sign-in/SignInWindow'

interface FindTenantByEmailProps {
  /** The agency chosen before can't be opened. */
  isChoiceRefused?: boolean
  onSelectTenant: (tenant: TenantMatch) => void
}

/**
 * Wrong input is stopped here with a message for the field; whether the address is known is a
 * question for `findTenants`.
 */
const emailSchema = z.object({
  email: z.string({ required_error: 'Vul je e-mailadres in.' }).email('Vul een geldig e-mailadres in.'),
})

const refusedChoice =
  'Je kunt de app van deze bemiddelaar nu niet openen. Probeer het straks opnieuw, of kies een andere bemiddelaar.'

/**
 * Resolves to at least one match, in alphabetical order, or rejects. The fields are read from
 * `raw` under the server's own snake_case names, which `TenantMatch` shares.
 */
async function findTenants(email: string): Promise<TenantMatch[]> {
  const { raw } = await apiPost<{ tenants: TenantMatch[] }>('/tenants/find_by_user_email', {
    data: { email },
    deserialize: false,
  })
  // An empty answer becomes an error, so the submit fails with this text and `handleSubmit` stops
  // before it remembers the address.
  if (!raw.tenants.length) {
    throw new Error(
      'Er zijn geen registraties bekend onder dit e-mailadres. Gebruik het e-mailadres waarmee je bent ingeschreven.',
    )
  }
  // The fixed 'nl' keeps the order the same whatever language the browser has.
  return raw.tenants.toSorted((first, second) => first.tenant_name.localeCompare(second.tenant_name, 'nl'))
}

/** Lets people find the agency where they are registered. */
export default function FindTenantByEmail({ isChoiceRefused, onSelectTenant }: FindTenantByEmailProps) {
  // Kept in the browser, so that a later visit starts with the address filled in. The matches
  // aren't kept and have to be asked for again.
  const [email, setEmail] = useLocalStorageValue('find-tenant-for-email', isString)
  // Also decides which step shows: empty gives the form, anything else the list.
  const [matches, setMatches] = useState<TenantMatch[]>([])

  async function handleSubmit(entered: string) {
    // Has to come first: when it rejects, the stored address and the matches stay as they were.
    const found = await findTenants(entered)
    setEmail(entered)
    // With one match `others` is empty and the list is skipped; with three, `others` holds two and
    // all three go into the list.
    const [only, ...others] = found
    if (only && !others.length) onSelectTenant(only)
    else setMatches(found)
  }

  // Both are needed: emptying the matches brings the form back, and without the address cleared it
  // would start with the old one.
  function handleForget() {
    setEmail(null)
    setMatches([])
  }

  return (
    <SignInWindow title="Inloggen" error={isChoiceRefused && refusedChoice}>
      {matches.length ? (
        <TenantChoice matches={matches} onSelect={onSelectTenant} onForget={handleForget} />
      ) : (
        <EmailForm email={email} onSubmit={handleSubmit} />
      )}
    </SignInWindow>
  )
}

interface EmailFormProps {
  email: string | null
  onSubmit: (email: string) => Promise<void>
}

function EmailForm({ email, onSubmit }: EmailFormProps) {
  // `initialData` needs a string, so an address that isn't stored becomes an empty field.
  const form = useForm<{ email: string }>({
    initialData: { email: email ?? '' },
    validation: emailSchema,
    onSubmit: (data) => onSubmit(data.email),
  })
  return (
    <>
      <Text>Welkom bij Dovrania! Vul je e-mailadres in om in te loggen bij jouw bemiddelaar.</Text>
      <ShortForm form={form}>
        <FormField name="email" label="E-mailadres" autoFocus>
          <TextInput type="email" icon="at" autoComplete="email" />
        </FormField>
        <SubmitButton label="Ga verder" rightIcon="arrow-right" />
      </ShortForm>
    </>
  )
}

interface TenantChoiceProps {
  matches: readonly TenantMatch[]
  onSelect: (tenant: TenantMatch) => void
  onForget: () => void
}

/**
 * Expects at least one match, as the greeting takes its name from the first. An agency without a
 * logo shows its name instead.
 */
const TenantChoice = ({ matches, onSelect, onForget }: TenantChoiceProps) => (
  <>
    <Text>Welkom {matches[0]?.user_first_name}, kies de bemiddelaar waar je bij wilt inloggen.</Text>
    <Tenants>
      {matches.map((match) => (
        <li key={match.tenant_id}>
          <TenantButton type="button" onClick={() => onSelect(match)}>
            {match.tenant_logo_base64 ? (
              <img src={match.tenant_logo_base64} alt={`${match.tenant_name} logo`} height={60} />
            ) : (
              <PlainHeading element="h3">{match.tenant_name}</PlainHeading>
            )}
            <IconGlyph icon="arrow-right" color="muted" />
          </TenantButton>
        </li>
      ))}
    </Tenants>
    <LinkButton label="Gebruik ander e-mailadres" icon="at" muted onClick={onForget} />
  </>
)

const Tenants = styled.ul`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  margin: 0;
  padding: 0;
  list-style: none;
`

/**
 * An image may shrink below its own width and takes at most 80% of the row, which leaves room for
 * the arrow beside a wide logo.
 */
const TenantButton = styled.button`
  display: flex;
  align-items: center;
  justify-content: space-between;
  gap: ${space(3)};
  width: 100%;
  min-height: 84px;
  padding: ${space(2, 4)};
  border: ${borderLine};
  border-radius: ${radius()};
  cursor: pointer;
  transition: border-color 150ms;

  img {
    min-width: 0;
    max-width: 80%;
    object-fit: contain;
    object-position: left;
  }

  ${hoverMedia} {
    &:hover {
      border-color: ${themeColor('primary')};
    }
  }
`
