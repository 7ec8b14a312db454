import type { User } from '@/core/auth/user'
import { publicRoutes } from '@/domain/publicRoutes'
import type { SignupStepKey } from './signupFlow'

export interface SignupStep {
  /** The path at which it shows. */
  uri: string
  /** Absent before the first of the steps that are shown, and for a state that this app doesn't know. */
  step?: SignupStepKey
}

/** Where a user is in the signup: only the platform moves them on. */
export function getSignupStep({ signup_state, type }: Pick<User, 'signup_state' | 'type'>): SignupStep {
  const { signup } = publicRoutes
  switch (signup_state) {
    case 'PendingEmailVerification':
      return { uri: signup.verifyEmail }
    case 'PendingBasicInformation':
      return { uri: signup.basics, step: 'basics' }
    case 'PendingLocation':
      return { uri: signup.location, step: 'location' }
    case 'PendingDocuments':
      return { uri: signup.documents(type === 'Client' ? 4 : 3), step: 'documents' }
    case 'PendingWelcomeConfirmation':
      return { uri: signup.welcome, step: 'welcome' }
    default:
      // the path of the login form leads here too for who is signed in
      return { uri: publicRoutes.home }
  }
}
