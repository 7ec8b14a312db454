/*
 * Takes a new agency through its set-up in a fixed order: PendingSetup, 1-DatabaseCreated,
 * 2-UserCreated, SetupComplete. Each POST route checks the link's key and the current state with
 * requireSetup, does its work and moves on with moveSetupTo. The state lives on agency.tenant, so
 * a step that is repeated or skipped finds the wrong state and gets a 409.
 */
import { z } from 'zod'
import type { TenantInitializationState } from '@/core/tenant/tenant'
import type { Agency } from '../../agency'
import { type Answer, json } from '../http/answers'
import { forbidden, parseBody, refuse } from '../http/refusal'
import { type AgencyContext, openRoute, type Route } from '../http/routing'
import { clockText } from '../platform'
import { journalOf } from '../writing'

/**
 * The least that each POST step must send; firstUser extends it with the person's details.
 */
const signed = z.object({ installKey: z.string() })

const firstUser = signed.extend({
  email: z.email('Vul een e-mailadres in.'),
  first_name: z.string().min(1, 'Vul je voornaam in.'),
  last_name: z.string().min(1, 'Vul je achternaam in.'),
  password: z.string().min(8, 'Kies een wachtwoord van minstens 8 tekens.'),
})

/** The link's key opens the set-up, and each step only in its turn. */
function requireSetup({ setup, tenant }: Agency, key: string | null, state?: TenantInitializationState) {
  // An agency without a set-up is refused in the same way as a wrong key.
  if (!setup || setup.installKey !== key) throw forbidden('Deze installatie-link is niet geldig.')
  // Without a state just the key is checked, as for the route that reads the e-mail address, which
  // works at each stage.
  if (state && tenant.initialization_state !== state) {
    throw refuse(409, 'Deze stap van de installatie is al gedaan of nog niet aan de beurt.')
  }
  return setup
}

export function moveSetupTo(agency: Agency, initialization_state: TenantInitializationState): Answer {
  // The tenant is replaced by a new object rather than changed, so references taken earlier keep
  // the old state.
  agency.tenant = { ...agency.tenant, initialization_state }
  const { id, ...attributes } = agency.tenant
  return json({ data: { type: 'tenants', id, attributes } })
}

function createFirstUser({ agency, body, platform }: AgencyContext): Answer {
  // The fields are validated before the key, so an incomplete form gets its field errors first.
  const { email, first_name, installKey, last_name, password } = parseBody(firstUser, body)
  const { signupEmail } = requireSetup(agency, installKey, '1-DatabaseCreated')
  if (email.toLowerCase() !== signupEmail.toLowerCase()) {
    throw forbidden('Gebruik het e-mailadres waarmee je bent ingeschreven.')
  }
  // The insert yields the id under which the password is stored. If this throws, the state is not
  // moved and the step can be tried again.
  journalOf(platform, agency).write(undefined, () => {
    const now = clockText(platform)
    const fields = { type: 'Staff' as const, email, first_name, last_name, email_verified_at: now }
    agency.accounts.set(agency.database.insert('users', fields).id, { password })
  })
  return moveSetupTo(agency, '2-UserCreated')
}

export const setupRoutes: Route[] = [
  openRoute('GET /setup/email-address', ({ agency, query }) =>
    json({ signup_email: requireSetup(agency, query.get('installKey')).signupEmail }),
  ),
  openRoute('POST /setup/start', ({ agency, body }) => {
    requireSetup(agency, parseBody(signed, body).installKey, 'PendingSetup')
    return moveSetupTo(agency, '1-DatabaseCreated')
  }),
  openRoute('POST /setup/create-user', createFirstUser),
  openRoute('POST /setup/basic-settings', ({ agency, body }) => {
    requireSetup(agency, parseBody(signed, body).installKey, '2-UserCreated')
    return moveSetupTo(agency, 'SetupComplete')
  }),
]
