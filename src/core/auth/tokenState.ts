import type { HttpResponse } from '../api/client'
import { getErrorBody } from '../api/errors'

/** What the bearer token may be used for. */
export type TokenState = (typeof tokenStates)[number]
const tokenStates = ['NoToken', 'PendingVerification', 'Active', 'Locked'] as const

export const isTokenState = (value: unknown): value is TokenState =>
  tokenStates.some((state) => state === value)

const statesByErrorType: Record<string, TokenState | undefined> = {
  'Authentication:MissingTokenInRequest': 'NoToken',
  'Authentication:InvalidToken': 'NoToken',
  'Authentication:TokenRequiresVerification': 'PendingVerification',
  'Authentication:TokenIsLocked': 'Locked',
}

/** The state that a refused request tells of; none when it says nothing about the token. */
export function getRefusedTokenState(response: HttpResponse | undefined): TokenState | undefined {
  if (response?.status !== 401 && response?.status !== 403) return undefined
  return statesByErrorType[getErrorBody(response).error?.type ?? '']
}

/** The app locks a little before the server does. */
const lockMarginInSeconds = 5
const longestTimer = 2 ** 31 - 1

/** Milliseconds until the app locks itself, from the seconds that the server allows; none for no lock. */
export function getAutoLockDelay(allowedSeconds: string | null): number | null {
  const seconds = /^\d+/.exec(allowedSeconds ?? '')?.[0]
  if (!seconds) return null
  return Math.min(longestTimer, Math.max(1000, (Number(seconds) - lockMarginInSeconds) * 1000))
}
