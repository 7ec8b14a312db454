import { useAuthContext } from '@/core/auth/context'
import { isStaffUser, type User } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { formatPersonName } from '@/core/titles/personName'
import type { RecordId } from '@/domain/records/values'

type ReadAuthorName = (user: User | null | undefined, id: RecordId | null | undefined) => string | undefined

/** Who did something: records outlive the people in them. Only staff see everybody, and know that the others are gone. */
export function useAuthorName(): ReadAuthorName {
  const { t } = useI18n('components.logs.action-log-list')
  const isStaff = isStaffUser(useAuthContext()?.user)
  return (user, id) => {
    if (user) return formatPersonName(user)
    return isStaff && id ? t('deleted-user', { id }) : undefined
  }
}
