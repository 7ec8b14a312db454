import type { TokenState as ClientTokenState } from '@/core/auth/tokenState'
import { toApiDateTime } from '@/core/dates/parse'
import type { Agency, SecondFactor } from '../agency'
import type { Realtime } from './realtime/channels'
import type { Journal } from './realtime/journal'

/** Of a token that exists. */
export type TokenState = Exclude<ClientTokenState, 'NoToken'>

/** One sign-in on one device. */
export interface Token {
  text: string
  agency: Agency
  userId: number
  deviceUuid?: string
  state: TokenState
  lastUsedAt: number
  /** The code that was sent last, and how. */
  code?: { text: string; method: SecondFactor }
  /** Wrong codes, passwords and PIN codes in a row. */
  failedAttempts: number
  previousUnlockMethod?: 'Password' | 'PinCode'
}

/** A message that left the platform by mail or phone; nothing is really sent. */
export interface Mail {
  to: string
  through: SecondFactor
  subject: string
  sent_at: string
  code?: string
  /** A path in the app. */
  link?: string
}

/** What tests and developers may turn while the platform runs. */
export interface PlatformSwitches {
  /** The version of the API; the app asks for an update when it is greater than its own. */
  version: number
  isInMaintenance: boolean
  /** Each answers one coming request in place of the real answer: the next, or the next to an address. */
  failures: { status: number; body?: unknown; path?: string }[]
  /** Milliseconds before every answer. */
  delay: number
  /** Seconds without a request after which a token is locked. */
  autoLockAfter: number
}

/** All that a running platform knows. */
export interface Platform {
  agencies: Agency[]
  journals: Map<Agency, Journal>
  /** By their text. */
  tokens: Map<string, Token>
  mails: Mail[]
  /** Hears of each mail that leaves. */
  onMail?: (mail: Mail) => void
  realtime: Realtime
  switches: PlatformSwitches
  /** Set by staff: texts by "locale/bundle" and path. They win over those on disk. */
  savedTexts: Map<string, Map<string, string>>
  /** The code that every two-step verification takes; without it each gets a fresh one. */
  fixedCode?: string
  now: () => number
  /** Starts anew with fresh data, without any sign-in. */
  reset: () => void
}

export const clockText = (platform: Platform): string => toApiDateTime(new Date(platform.now()))
