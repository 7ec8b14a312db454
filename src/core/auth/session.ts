import { readStored, writeStored } from '../util/persistentValue'
import type { UnlockMethod, VerificationMethod, VerificationMethodOption } from './methods'
import type { TokenState } from './tokenState'
import type { User } from './user'

type AuthAction =
  | 'createToken'
  | 'startVerification'
  | 'verifyToken'
  | 'fetchVerificationMethods'
  | 'fetchUnlockMethods'
  | 'unlockToken'
  | 'lockToken'
  | 'verifyEmailAndLogin'

export interface SessionState {
  user: User | null
  state: TokenState
  bearerToken: string | null
  /** The failure of the last operation. */
  error: Error | null
  /** The operation started last, while one runs. */
  isExecutingAction: AuthAction | false
  /** The token was usable since the start or the last sign-in. */
  wasLoggedIn: boolean
  /** None while unknown. */
  verificationMethods: VerificationMethodOption[] | null
  selectedVerificationMethod: VerificationMethod | null
  /** None while unknown. */
  unlockMethods: UnlockMethod[] | null
  selectedUnlockMethod: UnlockMethod | null
}

/** One tenant's sign-in on this device. */
export interface Session {
  read(): SessionState
  update(changes: Partial<SessionState>): void
  /** Puts another sign-in, or none, in place: answers to what was asked before it no longer count. */
  replaceSignIn(changes: Partial<SessionState>): void
  /** Gives a test that tells whether the present sign-in is still the one of this moment. */
  followSignIn(): () => boolean
  isConnected(): boolean
  /** Tells the listener every new state until the returned function is called. */
  connect(listener: (state: SessionState) => void): () => void
}

/** Where the parts of a sign-in that survive a reload are kept. */
const storedNames = { bearerToken: 'bearerToken', state: 'tokenState', user: 'authenticatedUser' } as const

export const getStorageKey = (tenantId: number, name: string) => `T${tenantId}.v1:${name}`

function readSignIn(tenantId: number): SessionState {
  const read = <Value>(name: string) => readStored<Value>(getStorageKey(tenantId, name))
  const state = read<TokenState>(storedNames.state) ?? 'NoToken'
  return {
    user: read<User>(storedNames.user) ?? null,
    state,
    bearerToken: read<string>(storedNames.bearerToken) ?? null,
    error: null,
    isExecutingAction: false,
    wasLoggedIn: state === 'Active',
    verificationMethods: null,
    selectedVerificationMethod: null,
    unlockMethods: null,
    selectedUnlockMethod: null,
  }
}

function isLoggedInSince({ state, wasLoggedIn }: SessionState): boolean {
  if (state === 'Active') return true
  return state === 'NoToken' ? false : wasLoggedIn
}

export function createSession(tenantId: number): Session {
  let state = readSignIn(tenantId)
  let signInNumber = 0
  let tell: ((state: SessionState) => void) | null = null

  /** Another window may have signed someone else in since: their token must not get this user's record. */
  const isStoredHere = () =>
    (readStored<string>(getStorageKey(tenantId, storedNames.bearerToken)) ?? null) === state.bearerToken

  function update(changes: Partial<SessionState>, isNewSignIn = false): void {
    const previous = state
    const isStored = isNewSignIn || isStoredHere()
    const next = { ...previous, ...changes }
    state = { ...next, wasLoggedIn: isLoggedInSince(next) }
    for (const field of ['bearerToken', 'state', 'user'] as const) {
      if (isStored && (isNewSignIn || state[field] !== previous[field])) {
        writeStored(getStorageKey(tenantId, storedNames[field]), state[field])
      }
    }
    tell?.(state)
  }

  return {
    read: () => state,
    update: (changes) => update(changes),
    replaceSignIn(changes) {
      signInNumber += 1
      update(changes, !!changes.bearerToken)
    },
    followSignIn() {
      const followed = signInNumber
      return () => signInNumber === followed
    },
    isConnected: () => tell !== null,
    connect(listener) {
      tell = listener
      listener(state)
      return () => {
        tell = null
      }
    },
  }
}

const toError = (error: unknown): Error => (error instanceof Error ? error : new Error(String(error)))

/**
 * Runs a named operation, and tells whether its answer was taken over.
 * A failure becomes the session's error, unless the caller wants to have it.
 */
export async function execute<Reply>(
  session: Session,
  action: AuthAction,
  send: () => Promise<Reply>,
  accept: (reply: Reply) => void,
  { rethrow = false } = {},
): Promise<boolean> {
  const isSameSignIn = session.followSignIn()
  const isCurrent = () => session.isConnected() && isSameSignIn()
  session.update({ isExecutingAction: action, error: null })
  try {
    const reply = await send()
    if (!isCurrent()) return false
    accept(reply)
    return true
  } catch (error) {
    if (rethrow) throw error
    if (isCurrent()) session.update({ error: toError(error) })
    return false
  } finally {
    session.update({ isExecutingAction: false })
  }
}
