import type { Role } from '@/domain/records/settings'
import { toIconName } from '@/ui/icons/toIconName'
import { Tag } from '@/ui/primitives/Tag'
import { Tags } from '@/ui/primitives/Tags'
import { useTitleOfRole } from './roleTitle'

export function RoleTags({ roles }: { roles: readonly Role[] }) {
  const titleOf = useTitleOfRole()
  return (
    <Tags>
      {roles.map((role) => (
        <Tag key={role.id} icon={toIconName(role.icon || 'tag')} label={titleOf(role)} plain />
      ))}
    </Tags>
  )
}
