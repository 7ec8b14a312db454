/*
 * Takes someone from a signup form to a confirmed e-mail address. signUp stores the user and the
 * password and mails a link with a secret; verifyEmail trades that secret for a token and moves
 * the user on to PendingBasicInformation. The secrets are held in memory for each agency, so an
 * open link does not outlive the process.
 */
import { randomBytes } from 'node:crypto'
import { z } from 'zod'
import type { User } from '@/core/auth/user'
import type { Agency } from '../../agency'
import { type Answer, done, json } from '../http/answers'
import { notFound, parseBody, refuse } from '../http/refusal'
import { type AgencyContext, openRoute, type Route, userRoute } from '../http/routing'
import { encodeEmail, sendMail } from '../mailbox'
import { clockText, type Platform } from '../platform'
import { journalOf } from '../writing'
import { issueToken } from './tokens'
import { findUserByEmail, registerLogin } from './users'

/** What confirms the address of each user who signed up by e-mail. */
const secrets = new WeakMap<Agency, Map<number, string>>()

function mailConfirmation(platform: Platform, agency: Agency, user: User): void {
  const secret = randomBytes(24).toString('hex')
  // The copy keeps the secrets of other users and starts empty for an agency that has none.
  // Setting the same user id again replaces the old secret, so a second mail makes the first link
  // useless.
  secrets.set(agency, new Map(secrets.get(agency)).set(user.id, secret))
  const link = `/bevestig-emailadres/${encodeEmail(user.email)}/${secret}`
  sendMail(platform, { to: user.email, through: 'Email', subject: 'Bevestig je e-mailadres', link })
}

function showFlow({ agency, parameters, token }: AgencyContext): Answer {
  const flow = agency.database
    .all('signupFlows')
    .find(({ id, slug }) => slug === parameters.flow || String(id) === parameters.flow)
  // who has begun may finish
  const user = token?.agency === agency ? agency.database.find('users', token.userId) : undefined
  const isOfUser = flow && user?.signup_flow_id === flow.id
  // A form that is switched off still opens for a user whose signup_flow_id points to it. An
  // unknown form leaves isOfUser undefined, so it ends here too and flow exists below.
  if (!flow?.is_enabled && !isOfUser) throw notFound('Dit inschrijfformulier bestaat niet (meer).')
  // what new clients will be allowed to do is for staff only
  const { id, security_settings: _, ...attributes } = flow
  return json({ data: { type: 'signup_flows', id, attributes: { $model: 'SignupFlow', ...attributes } } })
}

const newAccount = z.object({
  first_name: z.string().min(2),
  last_name_prefix: z.string().nullish(),
  last_name: z.string().min(2),
  email: z.email('Vul een geldig e-mailadres in.'),
  password: z.string().min(6, 'Kies een wachtwoord van minstens 6 tekens.'),
  accept_privacy_statement: z.literal(true),
  signup_flow_id: z.number(),
})

function signUp({ agency, body, platform }: AgencyContext): Answer {
  // Taking the password out here keeps it from the user record, into which person is spread.
  const { accept_privacy_statement: _, password, ...person } = parseBody(newAccount, body)
  const { accounts, database } = agency
  const flow = database.find('signupFlows', person.signup_flow_id)
  if (!flow?.is_enabled) throw notFound('Dit inschrijfformulier bestaat niet (meer).')
  if (findUserByEmail(agency, person.email)) {
    throw refuse(409, 'Dit e-mailadres is al ingeschreven.', 'Signup_EmailAddressAlreadyTaken')
  }
  // There is no user yet to write as, hence undefined. The type comes from the flow and not from
  // the request body.
  const user = journalOf(platform, agency).write(undefined, () =>
    database.insert('users', {
      ...person,
      type: flow.user_type,
      signup_state: 'PendingEmailVerification',
      privacy_statement_accepted_at: clockText(platform),
    }),
  )
  accounts.set(user.id, { password })
  mailConfirmation(platform, agency, user)
  return done
}

function verifyEmail({ agency, body, platform }: AgencyContext): Answer {
  const { email, secret } = parseBody(z.object({ email: z.string(), secret: z.string() }), body)
  const user = findUserByEmail(agency, email)
  // Without an open secret the left side is undefined, which differs from any string sent. A link
  // that was used is therefore refused just like a wrong one.
  if (!user || secrets.get(agency)?.get(user.id) !== secret) {
    throw refuse(403, 'Deze link is verlopen of al gebruikt.')
  }
  // Removed before the token is issued, so that one secret gives one token.
  secrets.get(agency)?.delete(user.id)
  journalOf(platform, agency).write(user, () =>
    agency.database.update('users', user.id, {
      email_verified_at: clockText(platform),
      signup_state: 'PendingBasicInformation',
    }),
  )
  const { text: token } = issueToken(platform, { agency, userId: user.id })
  return json({ token, user: registerLogin(platform, agency, user) })
}

/** A signup until there is an account with a confirmed address. */
export const signupRoutes: Route[] = [
  openRoute('GET /signup/flow/:flow', showFlow),
  openRoute('POST /signup/signup_user_by_email', signUp),
  openRoute('POST /signup/verify_email_address', verifyEmail),
  userRoute('POST /signup/retry_verify_email_address', ({ agency, platform, user }) => {
    // Someone who is past this state gets the same answer, but no mail.
    if (user.signup_state === 'PendingEmailVerification') mailConfirmation(platform, agency, user)
    return done
  }),
]
