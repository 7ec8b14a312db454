import { preselectUnlockMethod, type UnlockMethod } from './methods'
import { getBody, postForBody } from './requests'
import { execute, type Session } from './session'
import type { SignInSurroundings } from './signIn'

interface UnlockMethodsReply {
  unlock_methods: UnlockMethod[]
  /** The one used last time. */
  previous_unlock_method?: UnlockMethod | '' | null
}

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
          selectedUnlockMethod: preselectUnlockMethod(unlock_methods, previous_unlock_method),
        }),
    )
  },

  /** Ignores a method that the server doesn't offer. */
  selectUnlockMethod(method: UnlockMethod | null): void {
    if (method === null || session.read().unlockMethods?.includes(method)) {
      session.update({ selectedUnlockMethod: method })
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
