import { isEqual } from 'es-toolkit'
import { type ApiError, isApiError } from '../api/errors'
import type { Device } from '../device/context'
import type { VerificationMethod, VerificationMethodOption } from './methods'
import { postForBody, postForToken } from './requests'
import { execute, type Session } from './session'
import { getRefusedTokenState, type TokenState } from './tokenState'
import type { User } from './user'

interface CreateTokenReply {
  token: string
  user: User
  requires_verification: boolean
  verification_methods?: VerificationMethodOption[]
  /** Absent when the server has sent no code yet. */
  verification_automatically_sent_by_method?: VerificationMethod
}

/** The token has ended by itself, or went with its agency: who stays signed in there can't choose another one. */
const hasNothingToRevoke = ({ requestFailure: { response } }: ApiError): boolean =>
  getRefusedTokenState(response) === 'NoToken' || response?.status === 404

/** What a sign-in needs of the surroundings of the session. */
export interface SignInSurroundings {
  device: Pick<Device, 'deviceId' | 'deviceInfo' | 'isMobileApp'>
  storePassword: (password: string | null) => void
}

/** Logging in by every way there is, and logging out. */
export function createSignInOperations(session: Session, surroundings: SignInSurroundings) {
  const { device, storePassword } = surroundings

  /** Nothing that belonged to the sign-in before it stays. */
  function takeOver(signIn: Parameters<Session['replaceSignIn']>[0], password?: string): void {
    if (password && device.isMobileApp) storePassword(password)
    else if (signIn.user?.id !== session.read().user?.id) storePassword(null)
    session.replaceSignIn(signIn)
  }

  function requestToken(tenantId: number, email: string, password: string): Promise<CreateTokenReply> {
    const { deviceId, deviceInfo } = device
    if (!deviceId || !deviceInfo) {
      throw new Error('Could not retrieve device information necessary to authenticate')
    }
    return postForToken('/auth/create_token', {
      tenant_id: tenantId,
      email,
      password,
      device_info: deviceInfo,
      device_uuid: deviceId,
      type: deviceInfo.platform === 'web' ? 'Web' : 'MobileApp',
    })
  }

  return {
    /** Always gives true: the state and the error tell how it went. */
    async createToken(tenantId: number, email: string, password: string): Promise<true> {
      session.dropToken()
      await execute(
        session,
        'createToken',
        async () => requestToken(tenantId, email, password),
        (reply) =>
          takeOver(
            {
              user: reply.user,
              bearerToken: reply.token,
              state: reply.requires_verification ? 'PendingVerification' : 'Active',
              verificationMethods: reply.verification_methods ?? null,
              selectedVerificationMethod: reply.verification_automatically_sent_by_method ?? null,
            },
            password,
          ),
      )
      return true
    },

    /**
     * Fails, and leaves all as it was, when the server can't be asked to revoke the token. When `isOther` asks, who
     * is somebody else than the user, the app locks first.
     */
    async logout({ isOther = false } = {}): Promise<true> {
      if (isOther) {
        // a phone that knows it would open the app again by itself
        storePassword(null)
        session.shut()
      }
      const isSameSignIn = session.followSignIn()
      try {
        await postForBody('/auth/revoke_token', { reason: 'Logout' })
      } catch (error) {
        if (!isApiError(error) || !hasNothingToRevoke(error)) throw error
      }
      // also when another tenant has been chosen since: this one's sign-in must not stay on the device
      if (isSameSignIn() || !session.read().bearerToken) session.end()
      return true
    },

    /** Confirms an e-mail address with the secret that was sent to it; false when that fails. */
    verifyEmailAndLogin: (tenantId: number, email: string, secret: string): Promise<boolean> =>
      execute(
        session,
        'verifyEmailAndLogin',
        () =>
          postForToken<Pick<CreateTokenReply, 'token' | 'user'>>('/signup/verify_email_address', {
            tenant: tenantId,
            email,
            secret,
          }),
        ({ token, user }) => takeOver({ user, bearerToken: token, state: 'Active' }),
      ),

    setUserAndTokenFromSSO(user: User, token: string, state: TokenState = 'Active'): void {
      takeOver({ user, bearerToken: token, state })
    },

    /** Whether somebody else has signed in since in the place of this user. */
    isReplaced(user: User | null): boolean {
      const present = session.read().user
      return present !== null && present.id !== user?.id
    },

    /** Takes over a newer copy of the signed-in user's record. */
    updateUserFromSync(user: User): void {
      const held = session.read().user
      if (held?.id === user.id && !isEqual(held, user)) session.update({ user })
    },
  }
}
