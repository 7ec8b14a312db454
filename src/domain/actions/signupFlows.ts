/*
 * Merges two signup flow actions into `ServerActions`; both take a partial flow, so the types make
 * no field mandatory.
 */
import type { SignupFlow } from '@/domain/records/settings'

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    create_signup_flow: (request: Partial<SignupFlow>) => void
    edit_signup_flow: (request: Partial<SignupFlow>) => void
  }
}
