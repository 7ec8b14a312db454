import { isApiError } from '../api/errors'
import { preselectUnlockMethod, type UnlockMethod } from './methods'
import { getBody, postForBody } from './requests'
import { execute, type Session } from './session'
import type { SignInSurroundings } from './signIn'

interface UnlockMethodsReply {
  unlock_methods: UnlockMethod[]
  /** The one used last time. */
  previous_unlock_method?: UnlockMethod | '' | null
}

/** Statuses with which the server turns down a password; any other failure says nothing about it. */
const refusingStatuses = [400, 401, 403, 422]

const isRefusal = (error: unknown) =>
  isApiError(error) && refusingStatuses.includes(error.requestFailure.response?.status ?? 0)

/** Locking the token and proving that the same person is back. */
export const createLockOperations = (
  session: Session,
  { device, storePassword }: Pick<SignInSurroundings, 'device' | 'storePassword'>,
) => ({
  async fetchUnlockMethods(): Promise<void> {
    await execute(
      session,
      'fetchUnlockMethods',
      () => getBody<UnlockMethodsReply>('/auth/unlock_methods'),
      ({ unlock_methods, previous_unlock_method }) =>
        session.update({
          unlockMethods: unlock_methods,
          selectedUnlockMethod:
            unlock_methods.find((method) => method === session.read().selectedUnlockMethod) ??
            preselectUnlockMethod(unlock_methods, previous_unlock_method),
        }),
    )
  },

  /** Ignores a method that the server doesn't offer. */
  selectUnlockMethod(method: UnlockMethod | null): void {
    if (method === null || session.read().unlockMethods?.includes(method)) {
      // what went wrong was about the other method
      session.update({ error: null, selectedUnlockMethod: method })
    }
  },

  /** The failure becomes the session's error, or goes to the caller on request. */
  async unlockTokenWithPassword(password: string, rethrow = false): Promise<void> {
    await execute(
      session,
      'unlockToken',
      () => postForBody('/auth/unlock_token/password', { password }),
      () => {
        if (device.isMobileApp) storePassword(password)
        session.update({ state: 'Active' })
      },
      { rethrow },
    )
  },

  /** The same with the one that the phone keeps: when the server refuses it, the user is asked for theirs. */
  async unlockTokenWithKnownPassword(password: string, rethrow = false): Promise<void> {
    const isSameSignIn = session.followSignIn()
    let isRefused = false
    const send = () =>
      postForBody('/auth/unlock_token/password', { password }).catch((error) => {
        isRefused = isRefusal(error)
        throw error
      })
    try {
      await execute(session, 'unlockToken', send, () => session.update({ state: 'Active' }), { rethrow })
    } finally {
      if (isRefused && isSameSignIn()) {
        storePassword(null)
        session.update({ error: null, selectedUnlockMethod: 'Password' })
      }
    }
  },

  /** Fails to the caller. */
  async unlockTokenWithPinCode(pinCode: string): Promise<void> {
    await execute(
      session,
      'unlockToken',
      () => postForBody('/auth/unlock_token/pin_code', { pin_code: pinCode }),
      () => session.update({ state: 'Active' }),
      { rethrow: true },
    )
  },

  /** Fails to the caller. */
  async lockToken(): Promise<void> {
    await execute(
      session,
      'lockToken',
      () => postForBody('/auth/lock_token'),
      () => session.update({ state: 'Locked' }),
      { rethrow: true },
    )
  },
})
