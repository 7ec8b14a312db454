/*
 * Finds users and their accounts and describes how to reach them. The user record lives in the
 * agency's database, while password and second factor sit in its accounts map under the same id.
 */
import type { User } from '@/core/auth/user'
import type { Account, Agency, SecondFactor } from '../../agency'
import { clockText, type Platform } from '../platform'
import { journalOf } from '../writing'

/**
 * Ignores case and outer spaces in what was typed.
 */
export function findUserByEmail({ database }: Agency, email: string): User | undefined {
  const wanted = email.trim().toLowerCase()
  return database.all('users').find((user) => user.email.toLowerCase() === wanted)
}

/**
 * For callers that count on an account; a missing one is an error here, not a refusal.
 */
export function accountOf({ accounts }: Agency, userId: number): Account {
  const account = accounts.get(userId)
  if (!account) throw new Error(`User ${userId} has no account`)
  return account
}

/** Enough of an address to recognise it by. */
const mask = (address: string): string => address.replace(/^(..).*?(@.*|..)$/, '$1•••$2')

/** Where a code goes; an authenticator app makes its own. */
export const addressFor = (user: User, method: SecondFactor): string | null | undefined =>
  ({ Email: user.email, Sms: user.phone_number, AuthenticatorApp: null })[method]

export const verificationMethods = (agency: Agency, user: User) =>
  (agency.accounts.get(user.id)?.secondFactor ?? []).map((method) => {
    // Without an address the field is left out. "abcdefgh" is shown as "ab•••gh".
    const address = addressFor(user, method)
    return { method, ...(address && { address: mask(address) }) }
  })

export function registerLogin(platform: Platform, agency: Agency, user: User): User {
  const { database } = agency
  return journalOf(platform, agency).write(user, () =>
    database.update('users', user.id, { last_login_at: clockText(platform) }),
  )
}
