import { isEqual, isString } from 'es-toolkit'
import { readStored, writeStored } from '../util/persistentValue'
import type { UnlockMethod, VerificationMethod, VerificationMethodOption } from './methods'
import { isTokenState, type TokenState } from './tokenState'
import { isUser, type User } from './user'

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
  /** A token of the present user was usable since the start: they may have work here. */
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
  /** Puts another sign-in in place: answers to what was asked before it no longer count. */
  replaceSignIn(signIn: Pick<SessionState, 'user' | 'bearerToken' | 'state'> & Partial<SessionState>): void
  /** The same for none: nothing stays of who was signed in. */
  end(): void
  /** Does without the token from now on: its user may sign in again and go on with their work. */
  dropToken(): void
  /** Locks the app for who takes over the device: an unlock that is on its way no longer opens it. */
  shut(): void
  /** Gives a test that tells whether the present sign-in is still the one of this moment. */
  followSignIn(): () => boolean
  isConnected(): boolean
  /** Follows the other windows of this browser until the returned function is called. */
  connect(): () => void
  /** Tells the listener this state and every new one until the returned function is called. */
  listen(listener: (state: SessionState) => void): () => void
}

/** Where the parts of a sign-in that survive a reload are kept. */
const storedNames = { bearerToken: 'bearerToken', state: 'tokenState', user: 'authenticatedUser' } as const

export const getStorageKey = (tenantId: number, name: string) => `T${tenantId}.v1:${name}`

type SignIn = Pick<SessionState, keyof typeof storedNames>

const nobody: SignIn = { user: null, bearerToken: null, state: 'NoToken' }

/** The token goes last: until then other windows know that the rest is half of something new. */
const writingOrder = ['user', 'state', 'bearerToken'] as const

function readSignIn(tenantId: number): SignIn {
  const read = <Value>(name: string, isUsable: (value: unknown) => value is Value) =>
    readStored(getStorageKey(tenantId, name), isUsable)
  const bearerToken = read(storedNames.bearerToken, isString) ?? null
  return {
    bearerToken,
    user: read(storedNames.user, isUser) ?? null,
    state: (bearerToken && read(storedNames.state, isTokenState)) || 'NoToken',
  }
}

const isLoggedInSince = (before: SessionState, { state, user }: SessionState): boolean =>
  state === 'Active' || (user !== null && user.id === before.user?.id && before.wasLoggedIn)

const noUnlockMethods = { unlockMethods: null, selectedUnlockMethod: null }

const nothingKnown = { verificationMethods: null, selectedVerificationMethod: null, ...noUnlockMethods }

const hasPinCode = ({ user }: SessionState): boolean => Boolean(user?.pin_code_set_at)

/**
 * `onEnd` removes what else the device keeps of the user; not the password of who may be back, or the phone would no
 * longer unlock with their face.
 */
export function createSession(
  tenantId: number,
  onEnd: (options?: { keepsPassword: boolean }) => void,
): Session {
  const found = readSignIn(tenantId)
  const stored = found.bearerToken ? found : nobody
  let state: SessionState = {
    ...stored,
    ...nothingKnown,
    error: null,
    isExecutingAction: false,
    wasLoggedIn: stored.state === 'Active',
  }
  let signInNumber = 0
  /** One that a device without space left has refused: no other window can lock or end it. */
  let unstoredToken: string | null = null
  let isConnected = false
  const listeners = new Set<(state: SessionState) => void>()

  function change(changes: Partial<SessionState>): void {
    const next = { ...state, ...changes }
    // one that was set or removed since changes how the next lock opens
    const knowsUnlocking = hasPinCode(next) === hasPinCode(state)
    state = {
      ...next,
      ...(!knowsUnlocking && noUnlockMethods),
      wasLoggedIn: isLoggedInSince(state, next),
    }
    for (const tell of [...listeners]) tell(state)
  }

  /** Another window may have signed someone else in since: their token must not get this user's record. */
  const isStoredHere = () => readSignIn(tenantId).bearerToken === state.bearerToken

  function update(changes: Partial<SessionState>, isNewSignIn = false): void {
    const previous = state
    const isStored = isNewSignIn || isStoredHere()
    const next = { ...previous, ...changes }
    // a device without space left may refuse the new user, and keep the token beside the one before
    if (isNewSignIn) writeStored(getStorageKey(tenantId, storedNames.user), null)
    for (const field of writingOrder) {
      if (isStored && (isNewSignIn || next[field] !== previous[field])) {
        writeStored(getStorageKey(tenantId, storedNames[field]), next[field])
      }
    }
    change(changes)
    if (isNewSignIn) unstoredToken = isStoredHere() ? null : state.bearerToken
  }

  /**
   * What another window locks, unlocks or ends is so here too, unless someone else is signed in there. A token
   * that goes without its user was not given up by them. A window that was busy or asleep may hear that its token
   * has ended when the next one is there already.
   */
  function followStorage(hasEnded = false): void {
    if (state.bearerToken && state.bearerToken === unstoredToken) return
    const elsewhere = readSignIn(tenantId)
    const isSameToken = elsewhere.bearerToken === state.bearerToken
    const isOfOther = isSameToken
      ? elsewhere.user?.id !== state.user?.id
      : elsewhere.bearerToken && state.bearerToken
    if (isOfOther && !hasEnded) return
    if (!isSameToken) signInNumber += 1
    if (!isSameToken && !elsewhere.bearerToken) onEnd()
    const user = isEqual(elsewhere.user, state.user) ? state.user : elsewhere.user
    change({ ...(!isSameToken && nothingKnown), ...elsewhere, user })
  }

  function end(): void {
    signInNumber += 1
    onEnd()
    update({ ...nothingKnown, ...nobody }, isStoredHere())
  }

  /** Where other windows that found the token ended, and wait for its user, hear that they have signed out. */
  const signOutKey = getStorageKey(tenantId, 'signedOut')

  function signOut(): void {
    const userId = state.user?.id
    end()
    writeStored(signOutKey, userId)
    writeStored(signOutKey, undefined)
  }

  /** A page that the back button shows again as it was left has heard nothing of other sign-ins meanwhile. */
  function handleReturn({ persisted }: PageTransitionEvent): void {
    if (!persisted) return
    // someone else is signed in by now, whose drafts this page must leave alone
    if (readSignIn(tenantId).bearerToken && !isStoredHere()) window.location.reload()
    else followStorage()
  }

  function dropToken(): void {
    signInNumber += 1
    onEnd({ keepsPassword: true })
    update({ ...nothingKnown, bearerToken: null, state: 'NoToken' })
  }

  return {
    read: () => state,
    update: (changes) => update(changes),
    replaceSignIn(changes) {
      signInNumber += 1
      update({ ...nothingKnown, ...changes }, true)
    },
    end: signOut,
    dropToken,
    shut() {
      signInNumber += 1
      if (state.state === 'Active') update({ state: 'Locked' })
    },
    followSignIn() {
      const followed = signInNumber
      return () => signInNumber === followed
    },
    isConnected: () => isConnected,
    connect() {
      const storedKeys = Object.values(storedNames).map((name) => getStorageKey(tenantId, name))
      const tokenKey = getStorageKey(tenantId, storedNames.bearerToken)
      const handleStorage = ({ key, oldValue, newValue }: StorageEvent) => {
        const isAwaited = !state.bearerToken && newValue === JSON.stringify(state.user?.id)
        if (key === signOutKey && isAwaited) change(nobody)
        const hasEnded = key === tokenKey && !newValue && oldValue === JSON.stringify(state.bearerToken)
        if (key === null || storedKeys.includes(key)) followStorage(hasEnded)
      }
      window.addEventListener('storage', handleStorage)
      window.addEventListener('pageshow', handleReturn)
      isConnected = true
      // another window may have signed out meanwhile: what is left of that sign-in goes
      if (!state.bearerToken) end()
      return () => {
        window.removeEventListener('storage', handleStorage)
        window.removeEventListener('pageshow', handleReturn)
        isConnected = false
      }
    },
    listen(listener) {
      listeners.add(listener)
      listener(state)
      return () => void listeners.delete(listener)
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
