import type { User } from '@/core/auth/user'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { UserSignupState } from '@/domain/enums/people'
import { isSignupComplete } from '@/domain/store/userState'
import type { TagDescriptor } from '@/ui/primitives/Tags'

/** Where a user is in the signup, as badges of a page; none once that is complete. */
export function useSignupStateBadges(user: Pick<User, 'signup_state'> | null | undefined): TagDescriptor[] {
  const translateEnum = useTranslateEnum()
  const state = user?.signup_state
  if (!state || isSignupComplete(user)) return []
  const { icon, color } = UserSignupState.enum[state]
  return [{ key: 'signup-state', icon, color, label: translateEnum(UserSignupState, state) }]
}
