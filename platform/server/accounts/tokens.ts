import { randomBytes } from 'node:crypto'
import type { Agency } from '../../agency'
import { authenticationRefusal, refuse } from '../http/refusal'
import type { Platform, Token } from '../platform'

/** A user with a second factor must give a code before the token can be used. */
export function issueToken(
  platform: Platform,
  fields: Pick<Token, 'agency' | 'userId' | 'deviceUuid'>,
): Token {
  const text = randomBytes(32).toString('hex')
  const needsCode = fields.agency.accounts.get(fields.userId)?.secondFactor?.length
  const state = needsCode ? 'PendingVerification' : 'Active'
  const token: Token = { ...fields, text, state, lastUsedAt: platform.now(), failedAttempts: 0 }
  platform.tokens.set(text, token)
  return token
}

/** The token of a request, locked by then when it was idle for too long. */
export function findToken(platform: Platform, authorization: string | undefined): Token | undefined {
  const token = platform.tokens.get(/^Bearer (\w+)$/i.exec(authorization ?? '')?.[1] ?? '')
  if (!token) return undefined
  const idleSeconds = (platform.now() - token.lastUsedAt) / 1000
  if (token.state === 'Active' && idleSeconds > platform.switches.autoLockAfter) token.state = 'Locked'
  token.lastUsedAt = platform.now()
  return token
}

export function revokeTokensOf(platform: Platform, agency: Agency, userId: number): void {
  for (const token of platform.tokens.values()) {
    if (token.agency === agency && token.userId === userId) platform.tokens.delete(token.text)
  }
}

const mostAttempts = 5

/** Makes the token active when the secret is right. Guessing on ends the token. */
export function activateToken(platform: Platform, token: Token, isRight: boolean, message: string): void {
  if (isRight) {
    Object.assign(token, { state: 'Active', code: undefined, failedAttempts: 0 })
    return
  }
  token.failedAttempts += 1
  if (token.failedAttempts < mostAttempts) throw refuse(422, message)
  platform.tokens.delete(token.text)
  throw authenticationRefusal('InvalidToken')
}
