import type { VerificationMethod, VerificationMethodOption } from './methods'
import { getBody, postForBody } from './requests'
import { execute, type Session } from './session'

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
      () => postForBody('/auth/verify_token', { token, method, code }),
      () => session.update({ state: 'Active' }),
    )
  },
})
