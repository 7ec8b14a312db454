import { delay } from 'es-toolkit'
import { isApiError } from '../api/errors'
import { apiGet } from '../api/request'
import type { VerificationMethod, VerificationMethodOption } from './methods'
import { getBody, postForBody } from './requests'
import { execute, type Session } from './session'
import { getRefusedTokenState } from './tokenState'

/** Whether a code can have been taken all the same: its answer got lost, now or at the last attempt. */
function mayBeTaken(error: unknown): boolean {
  const response = isApiError(error) ? error.requestFailure.response : undefined
  return (response?.status ?? 500) >= 500 || getRefusedTokenState(response) !== undefined
}

/** In milliseconds. What the server refuses for want of a code gets its answer only once its user is in. */
const patience = 3000

const isVerified = (): Promise<boolean> =>
  Promise.race([
    apiGet('/me', { isToldBySender: true }).then(
      () => true,
      () => false,
    ),
    delay(patience).then(() => false),
  ])

/** The second factor of a token that is pending verification. */
export const createVerificationOperations = (session: Session) => ({
  async fetchVerificationMethods(): Promise<void> {
    await execute(
      session,
      'fetchVerificationMethods',
      () => getBody<{ verification_methods: VerificationMethodOption[] }>('/auth/verification_methods'),
      (reply) => session.update({ verificationMethods: reply.verification_methods }),
    )
  },

  /** Asks the server to send a code. */
  async startVerification(method: VerificationMethod): Promise<void> {
    const token = session.read().bearerToken
    await execute(
      session,
      'startVerification',
      () => postForBody('/auth/start_verification', { token, method }),
      () => session.update({ selectedVerificationMethod: method }),
    )
  },

  cancelVerificationMethod(): void {
    session.update({ error: null, selectedVerificationMethod: null })
  },

  async verifyToken(code: string): Promise<void> {
    const { bearerToken: token, selectedVerificationMethod: method } = session.read()
    await execute(
      session,
      'verifyToken',
      async () => {
        try {
          await postForBody('/auth/verify_token', { token, method, code })
        } catch (error) {
          if (!mayBeTaken(error) || !(await isVerified())) throw error
        }
      },
      () => session.update({ state: 'Active' }),
    )
  },
})
