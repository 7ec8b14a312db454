import { useCallback } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useLocale } from '@/core/i18n/locale'
import { translateValue } from '@/core/i18n/translationValue'
import { useOptionalSyncResource, useSyncModel } from '@/core/store/readers'
import type { Role } from '@/domain/records/settings'
import type { RecordId } from '@/domain/records/values'

type TitledRole = Pick<Role, 'title' | 'internal_title'>

/** Gives a role's title: for staff the internal one where there is one, unless `internal` says otherwise. */
export function useTitleOfRole(): (role: TitledRole, internal?: boolean) => string {
  const { locale } = useLocale()
  const isStaff = isStaffUser(useAuthContext()?.user)
  return useCallback(
    (role, internal = isStaff) => (internal && role.internal_title) || translateValue(role.title, locale),
    [locale, isStaff],
  )
}

interface RoleTitleInput {
  role_id: RecordId | null | undefined
  internal?: boolean
  /** When there is no such role. */
  fallback?: string
}

/** Gives the titles of the store's roles by their ids. */
export function useRoleTitle(): (input: RoleTitleInput) => string | undefined {
  const roles = useOptionalSyncResource('roles')
  const titleOf = useTitleOfRole()
  return useCallback(
    ({ role_id, internal, fallback }) => {
      const role = roles.find(({ id }) => id === role_id)
      return role ? titleOf(role, internal) : fallback
    },
    [roles, titleOf],
  )
}

/** The title of one role. */
export function useRoleDisplayTitle({ role_id, internal, fallback = '-' }: RoleTitleInput): string {
  const role = useSyncModel('roles', role_id)
  const titleOf = useTitleOfRole()
  return role ? titleOf(role, internal) : fallback
}
