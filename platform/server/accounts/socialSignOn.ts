/*
 * Serves a sign-in page in the role of an outside provider and handles its form. showProvider
 * draws the form in a popup window; finish signs the user up or in and posts the outcome to the
 * window that opened it. Both start with readRequest, which takes the driver from the path and the
 * agency from the query. Outcomes such as a wrong password are codes in that message, not
 * refusals, whereas an unknown agency or app origin is refused. The app's origin travels through
 * the form, because finish needs it as the target of the message.
 */
import { z } from 'zod'
import type { User, UserType } from '@/core/auth/user'
import type { Agency } from '../../agency'
import type { Answer } from '../http/answers'
import { notFound, parseBody, refuse } from '../http/refusal'
import { type RequestContext, type Route, rootRoute } from '../http/routing'
import { clockText } from '../platform'
import { journalOf } from '../writing'
import { moveSetupTo } from './setup'
import { issueToken } from './tokens'
import { findUserByEmail, registerLogin } from './users'

const drivers = ['google', 'facebook', 'linkedin'] as const
type Driver = (typeof drivers)[number]

/**
 * The names default to empty because the login form does not ask for them.
 */
const profile = z.object({
  email: z.string(),
  password: z.string().min(6),
  first_name: z.string().default(''),
  last_name: z.string().default(''),
  app: z.string(),
})

/**
 * Each special character becomes its numeric entity, so "<" turns into "&#60;". That covers quotes
 * too, as the result is also used inside an attribute.
 */
const escapeHtml = (text: string): string =>
  text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`)

/**
 * The title is escaped here, but the content goes in as it is, so callers must escape what they
 * put into it.
 */
const page = (title: string, content: string): Answer => ({
  bytes: `<!doctype html><html lang="nl"><meta charset="utf-8"><title>${escapeHtml(title)}</title>
<style>body{font:16px/1.5 system-ui;max-width:22rem;margin:3rem auto}label,input,button{display:block;width:100%;box-sizing:border-box;margin:.3rem 0;font:inherit;padding:.3rem 0}</style>
${content}</html>`,
  type: 'text/html; charset=utf-8',
})

/** The app may run on the agency's own addresses, or on a developer's machine. */
function requireAppOrigin({ tenant }: Agency, address: string | undefined): string {
  // A missing or unreadable address gives undefined and is refused below, where new URL alone
  // would have thrown.
  const url = URL.canParse(address ?? '') ? new URL(address ?? '') : undefined
  const isKnown =
    url &&
    (/^(localhost|127\.0\.0\.1|\[::1\]|192\.168\.[\d.]+|10\.[\d.]+)$/.test(url.hostname) ||
      tenant.domains.some(({ domain }) => domain === url.hostname))
  if (!isKnown) throw refuse(403, 'Deze pagina is alleen vanuit de app te openen.')
  // Drops the path and the query, because postMessage compares no more than scheme, host and port.
  return url.origin
}

function readRequest({ headers, parameters, platform, query }: RequestContext) {
  const driver = drivers.find((name) => name === parameters.driver)
  // The id is compared as text. Without a tenant in the query, get returns null, which matches no
  // agency and ends in notFound.
  const agency = platform.agencies.find(({ tenant }) => String(tenant.id) === query.get('tenant'))
  if (!driver || !agency) throw notFound()
  return { agency, driver, isSignup: query.get('action') === 'signup', referer: headers.referer }
}

/** Stands for the provider's own sign-in page; the password is that of the account here. */
function showProvider(context: RequestContext): Answer {
  const { agency, driver, isSignup, referer } = readRequest(context)
  const app = requireAppOrigin(agency, referer)
  const field = (name: string, label: string, type = 'text') =>
    `<label>${label}<input name="${name}" type="${type}" required></label>`
  // The form has no action, so it posts to its own address and keeps the query with tenant,
  // action, flow and type. The app goes along in a hidden field, since the referer of that post
  // would be this page.
  return page(
    `Inloggen bij ${driver}`,
    `<h1>Inloggen bij ${driver}</h1><form method="post">
<input type="hidden" name="app" value="${escapeHtml(app)}">
${isSignup ? field('first_name', 'Voornaam') + field('last_name', 'Achternaam') : ''}
${field('email', 'E-mailadres', 'email')}${field('password', 'Wachtwoord', 'password')}
<button>Ga verder</button></form>`,
  )
}

/**
 * The user is there only with the code Success; finish relies on that to decide whether to issue a
 * token.
 */
interface SignOn {
  code: string
  user?: User
}

/** Nobody signs up as staff, but for the owner of an agency that is being set up. */
function signUp(
  { platform, query }: RequestContext,
  agency: Agency,
  driver: Driver,
  { email, first_name, last_name, password }: z.infer<typeof profile>,
): SignOn {
  const { database, setup, tenant } = agency
  if (findUserByEmail(agency, email)) return { code: 'EmailAddressTaken' }
  // In this state the agency awaits its owner, so any address other than the one in setup is
  // turned away, regardless of letter case. Without a setup nobody matches.
  const isOwner = tenant.initialization_state === '1-DatabaseCreated'
  if (isOwner && email.toLowerCase() !== setup?.signupEmail.toLowerCase())
    return { code: 'EmailAddressMismatch' }
  const flow = database.find('signupFlows', query.get('flow'))
  // Anything but "Client" counts as a worker. A flow that is found overrules this, and for an
  // owner neither is used.
  const requested: UserType = query.get('type') === 'Client' ? 'Client' : 'Worker'
  // The address counts as verified at once, so a newcomer starts at PendingBasicInformation and
  // skips the confirmation mail. An owner gets no signup state and stays out of the wizard.
  const user = journalOf(platform, agency).write(undefined, () =>
    database.insert('users', {
      type: isOwner ? 'Staff' : (flow?.user_type ?? requested),
      ...{ email, first_name, last_name },
      signup_state: isOwner ? null : 'PendingBasicInformation',
      signup_flow_id: flow?.id,
      social_media_profiles: { [driver]: { email } },
      email_verified_at: clockText(platform),
      privacy_statement_accepted_at: clockText(platform),
    }),
  )
  agency.accounts.set(user.id, { password })
  if (isOwner) moveSetupTo(agency, '2-UserCreated')
  return { code: 'Success', user }
}

function logIn({ platform }: RequestContext, agency: Agency, email: string, password: string): SignOn {
  const user = findUserByEmail(agency, email)
  const account = user && agency.accounts.get(user.id)
  // A locked or disabled account gets the same code as an unknown one, even when the password is
  // right.
  if (!account || account.lockedOut || user.login_disabled) return { code: 'UserNotFound' }
  if (account.password !== password) return { code: 'WrongPassword' }
  return { code: 'Success', user: registerLogin(platform, agency, user) }
}

function finish(context: RequestContext): Answer {
  const { agency, driver, isSignup } = readRequest(context)
  const sent = parseBody(profile, context.body)
  // Checked again because the value comes back from the browser. It becomes the target origin
  // below, so a window from elsewhere does not receive the token.
  const app = requireAppOrigin(agency, sent.app)
  const { code, user } = isSignup
    ? signUp(context, agency, driver, sent)
    : logIn(context, agency, sent.email, sent.password)
  // Gives for example "Login:WrongPassword" without a user, or "Signup:Success" with a user and a
  // token. That token may still await a code, as issueToken looks at the second factor.
  const result = {
    result: `${isSignup ? 'Signup' : 'Login'}:${code}`,
    ...(user && { user, token: issueToken(context.platform, { agency, userId: user.id }).text }),
  }
  // inside a script, "<" could end it
  const message = JSON.stringify(JSON.stringify(result)).replaceAll('<', '\\u003c')
  // The message was stringified twice: once to make JSON, and once more to make that JSON a string
  // literal in the script. The opener thus receives text that it has to parse.
  return page(
    'Klaar',
    `<script>window.opener?.postMessage(${message}, ${JSON.stringify(app)}); window.close()</script>
<p>Je kunt dit venster sluiten.</p>`,
  )
}

export const socialSignOnRoutes: Route[] = [
  rootRoute('GET /v1/auth/:driver/redirect', showProvider),
  rootRoute('POST /v1/auth/:driver/redirect', finish),
]
