/*
 * Signs users in with a password and steers the token they get through its states. createToken
 * finds the user and the account, records the login and issues the token; with a second factor,
 * that token waits in PendingVerification until the code that startVerification put on it comes
 * back. Verifying and unlocking both end in activateToken, which throws on a wrong secret, so what
 * follows that call runs on success alone. The handlers share the token object itself: its state,
 * its code and its count of failed attempts.
 */
import { randomInt } from 'node:crypto'
import { z } from 'zod'
import { type Answer, done, json } from '../http/answers'
import { forbidden, invalidFields, parseBody, refuse } from '../http/refusal'
import {
  type AgencyContext,
  openRoute,
  type Route,
  tokenRoute,
  type UserContext,
  userRoute,
} from '../http/routing'
import { sendMail } from '../mailbox'
import type { TokenState } from '../platform'
import { answerRecord } from '../records/documents'
import { sourceOf } from '../records/resources'
import { writeAs } from '../writing'
import { activateToken, issueToken } from './tokens'
import { accountOf, addressFor, findUserByEmail, registerLogin, verificationMethods } from './users'

const credentials = z.object({
  email: z.string(),
  password: z.string(),
  device_uuid: z.string().optional(),
})
const methods = z.enum(['Email', 'Sms', 'AuthenticatorApp'])

const anyState: TokenState[] = ['PendingVerification', 'Active', 'Locked']

/** Makes a code, and sends it unless the user's own app shows it. */
function startVerification(
  { agency, platform, token, user }: Pick<UserContext, 'agency' | 'platform' | 'token' | 'user'>,
  method: z.infer<typeof methods>,
): void {
  // A user without a second factor has no list here, so every method is refused, even one for
  // which an address is known.
  if (!accountOf(agency, user.id).secondFactor?.includes(method)) {
    throw invalidFields({ method: 'Deze methode is niet ingesteld.' })
  }
  // Without a fixed code, randomInt gives 0 to 999999. Padding keeps six digits, so 42 becomes
  // "000042".
  const code = platform.fixedCode ?? String(randomInt(1e6)).padStart(6, '0')
  // A new code takes the place of the former one, so the latest is the one that counts. The number
  // of failed attempts stays as it was.
  token.code = { text: code, method }
  const to = addressFor(user, method) ?? user.email
  sendMail(platform, { to, through: method, subject: 'Je verificatiecode', code })
}

function createToken({ agency, body, platform }: AgencyContext): Answer {
  const { device_uuid, email, password } = parseBody(credentials, body)
  const found = findUserByEmail(agency, email)
  const account = found && agency.accounts.get(found.id)
  // An unknown address and a wrong password get the same answer. Without a user or account the
  // left side is undefined, which cannot equal the parsed string, so both exist below this check.
  if (!found || account?.password !== password) {
    throw refuse(401, 'Het e-mailadres of wachtwoord is onjuist.', 'Authentication:InvalidCredentials')
  }
  // Comes after the password check, so that a blocked account is reported only to someone who gave
  // its password.
  if (account.lockedOut || found.login_disabled) {
    throw refuse(403, 'Je kunt niet meer inloggen. Neem contact op.', 'Authentication:LoginDisabled')
  }
  const user = registerLogin(platform, agency, found)
  const options = verificationMethods(agency, user)
  const token = issueToken(platform, { agency, userId: user.id, deviceUuid: device_uuid })
  // A single method leaves nothing to choose, so its code goes out at once. With two, the app has
  // to name one through start_verification.
  const only = options.length === 1 ? options[0]?.method : undefined
  if (only) startVerification({ agency, platform, token, user }, only)
  return json({
    token: token.text,
    user,
    requires_verification: token.state === 'PendingVerification',
    verification_methods: options,
    ...(only && { verification_automatically_sent_by_method: only }),
  })
}

function revokeToken(context: UserContext): Answer {
  const { agency, platform, token, user } = context
  platform.tokens.delete(token.text)
  const pushTokens = user.fcm_tokens ?? []
  // With push tokens of devices A and B and a sign-out on A, only that of B remains. When none
  // matches, nothing is written.
  const others = pushTokens.filter(({ device_uuid }) => device_uuid !== token.deviceUuid)
  if (others.length < pushTokens.length) {
    writeAs(context, () => agency.database.update('users', user.id, { fcm_tokens: others }))
  }
  return done
}

export const signInRoutes: Route[] = [
  openRoute('POST /auth/create_token', createToken),
  tokenRoute('POST /auth/revoke_token', anyState, revokeToken),
  tokenRoute('GET /auth/verification_methods', ['PendingVerification', 'Active'], ({ agency, user }) =>
    json({ verification_methods: verificationMethods(agency, user) }),
  ),
  tokenRoute('POST /auth/start_verification', ['PendingVerification'], (context) => {
    startVerification(context, parseBody(z.object({ method: methods }), context.body).method)
    return done
  }),
  tokenRoute('POST /auth/verify_token', ['PendingVerification'], ({ body, platform, token }) => {
    const { code, method } = parseBody(z.object({ code: z.string(), method: methods }), body)
    // The method must match as well as the text. When no code was started this is false, and it
    // counts as a failed attempt.
    const isRight = token.code?.method === method && token.code.text === code
    activateToken(platform, token, isRight, 'Deze code klopt niet.')
    return done
  }),
  tokenRoute('GET /auth/unlock_methods', ['Locked', 'Active'], ({ agency, token, user }) =>
    json({
      unlock_methods: ['Password', ...(accountOf(agency, user.id).pinCode ? ['PinCode'] : [])],
      previous_unlock_method: token.previousUnlockMethod ?? null,
    }),
  ),
  tokenRoute(
    'POST /auth/unlock_token/password',
    ['Locked', 'Active'],
    ({ agency, body, platform, token, user }) => {
      const { password } = parseBody(z.object({ password: z.string() }), body)
      const isRight = accountOf(agency, user.id).password === password
      activateToken(platform, token, isRight, 'Dit wachtwoord is onjuist.')
      token.previousUnlockMethod = 'Password'
      return done
    },
  ),
  tokenRoute(
    'POST /auth/unlock_token/pin_code',
    ['Locked', 'Active'],
    ({ agency, body, platform, token, user }) => {
      const { pin_code } = parseBody(z.object({ pin_code: z.string() }), body)
      const { pinCode } = accountOf(agency, user.id)
      // Refused before activateToken, so asking for a PIN that was not set costs no attempt.
      if (!pinCode) throw forbidden('Je hebt geen pincode ingesteld.')
      activateToken(platform, token, pinCode === pin_code, 'Deze pincode klopt niet.')
      token.previousUnlockMethod = 'PinCode'
      return done
    },
  ),
  userRoute('POST /auth/lock_token', ({ token }) => {
    // The token stays in platform.tokens, so an unlock route can make this same token active
    // again.
    token.state = 'Locked'
    return done
  }),
  userRoute('GET /me', (context) => answerRecord(sourceOf(context), 'users', context.user)),
]
