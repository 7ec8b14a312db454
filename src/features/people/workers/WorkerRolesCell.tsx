import { sortBy } from 'es-toolkit'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { RoleTags } from '@/domain/labels/RoleTags'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import type { Worker } from '@/domain/records/people'

const maxTags = 3

/** The roles of a worker by title, or only how many when there are more than fit. */
export function WorkerRolesCell({ row: { roles = [] } }: { row: Pick<Worker, 'roles'> }) {
  const word = useBundleTranslator('words')
  const titleOf = useTitleOfRole()
  if (roles.length > maxTags) return word('x-roles', { count: roles.length })
  return <RoleTags outline roles={sortBy(roles, [(role) => titleOf(role)])} />
}
