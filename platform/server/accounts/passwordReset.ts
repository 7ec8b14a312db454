/*
 * Lets someone who forgot a password choose a new one through a mailed link. A request stores a
 * secret for one hour and mails it, the page can check it without using it up, and the reset
 * itself consumes it. The pending resets are kept in memory per agency, so they are gone after a
 * restart.
 */
import { randomBytes } from 'node:crypto'
import { z } from 'zod'
import type { User } from '@/core/auth/user'
import type { Agency } from '../../agency'
import { done, json } from '../http/answers'
import { invalidFields, parseBody, refuse } from '../http/refusal'
import { openRoute, type Route } from '../http/routing'
import { encodeEmail, sendMail } from '../mailbox'
import type { Platform } from '../platform'
import { revokeTokensOf } from './tokens'
import { findUserByEmail } from './users'

interface Reset {
  userId: number
  secret: string
  expiresAt: number
}

/**
 * Keyed weakly, so the list goes away together with its agency.
 */
const resets = new WeakMap<Agency, Reset[]>()

/**
 * In milliseconds, the unit of platform.now().
 */
const hour = 3_600_000

/**
 * An unknown address, a wrong secret and an expired link all get the same refusal. A link still
 * works at the exact moment of expiresAt and fails from the next millisecond.
 */
function requireReset(platform: Platform, agency: Agency, email: string | null, secret: string | null): User {
  const user = findUserByEmail(agency, email ?? '')
  const reset = resets.get(agency)?.find((one) => one.userId === user?.id && one.secret === secret)
  if (!user || !reset || reset.expiresAt < platform.now()) {
    throw refuse(403, 'Deze link is verlopen of al gebruikt. Vraag een nieuwe aan.')
  }
  return user
}

const newPassword = z.object({
  email: z.string(),
  token: z.string(),
  password: z.string().min(6, 'Kies een wachtwoord van minstens 6 tekens.'),
  password_confirm: z.string(),
})

export const passwordResetRoutes: Route[] = [
  openRoute('POST /actions/request_password_reset', ({ agency, body, platform }) => {
    const { email } = parseBody(z.object({ email: z.email('Vul een e-mailadres in.') }), body)
    const user = findUserByEmail(agency, email)
    if (user) {
      const secret = randomBytes(24).toString('hex')
      // Earlier resets of this user are dropped, so just the link mailed last works; those of
      // other users stay.
      const others = resets.get(agency)?.filter(({ userId }) => userId !== user.id) ?? []
      resets.set(agency, [...others, { userId: user.id, secret, expiresAt: platform.now() + hour }])
      const link = `/wachtwoord-vergeten/${encodeEmail(user.email)}/${secret}`
      sendMail(platform, { to: user.email, through: 'Email', subject: 'Kies een nieuw wachtwoord', link })
    }
    // the same answer for everyone: it does not tell who has an account
    return json({ data: { type: 'password_resets', id: 1, attributes: { $model: 'PasswordReset', email } } })
  }),
  openRoute('GET /actions/validate_password_reset', ({ agency, platform, query }) => {
    requireReset(platform, agency, query.get('email'), query.get('token'))
    return done
  }),
  openRoute('POST /actions/reset_password', ({ agency, body, platform }) => {
    const { email, password, password_confirm, token } = parseBody(newPassword, body)
    // Compared before the link is looked at, and nothing is consumed by a mismatch, so the user
    // can correct it and use the same link.
    if (password !== password_confirm) {
      throw invalidFields({ password_confirm: 'De wachtwoorden zijn niet gelijk.' })
    }
    const user = requireReset(platform, agency, email, token)
    // The spread keeps whatever else the account holds; just the password changes.
    agency.accounts.set(user.id, { ...agency.accounts.get(user.id), password })
    // Removing the reset makes the link work once.
    resets.set(agency, resets.get(agency)?.filter(({ userId }) => userId !== user.id) ?? [])
    // Sign-ins made with the old password end here, so the user has to sign in again.
    revokeTokensOf(platform, agency, user.id)
    return done
  }),
]
