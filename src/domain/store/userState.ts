import type { User, UserSignupState } from '@/core/auth/user'

const finishedStates: readonly UserSignupState[] = ['Complete', 'PendingStaffValidation']

/** Whether a user still has signup steps to go through. */
export const isSignupIncomplete = (
  { signup_state }: Pick<User, 'signup_state'>,
  finished: readonly UserSignupState[] = finishedStates,
): boolean => !!signup_state && !finished.includes(signup_state)

/** Whether a user has been through the signup and, where needed, was approved by staff. */
export const isSignupComplete = (user: Pick<User, 'signup_state'>): boolean =>
  !isSignupIncomplete(user, ['Complete'])

/** Whether the user of a worker can sign in and work. */
export const isActiveUser = ({
  user,
}: {
  user?: Pick<User, 'login_disabled' | 'signup_state'> | null
}): boolean => !user || (!user.login_disabled && isSignupComplete(user))
