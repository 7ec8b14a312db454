/*
 * Draws the given roles as tags in the order of the array, from the objects themselves and without
 * looking them up in the store.
 */
import type { Role } from '@/domain/records/settings'
import { toIconName } from '@/ui/icons/toIconName'
import { Tag, type TagProps } from '@/ui/primitives/Tag'
import { Tags } from '@/ui/primitives/Tags'
import { useTitleOfRole } from './roleTitle'

interface RoleTagsProps extends Pick<TagProps, 'outline' | 'wraps'> {
  roles: readonly Role[]
}

/**
 * With `outline` a tag is muted and not plain; without it the tag is plain and its colour is left
 * undefined.
 */
export function RoleTags({ roles, outline, wraps }: RoleTagsProps) {
  const titleOf = useTitleOfRole()
  return (
    <Tags>
      {roles.map((role) => (
        <Tag
          key={role.id}
          icon={toIconName(role.icon || 'tag')}
          label={titleOf(role)}
          plain={!outline}
          outline={outline}
          wraps={wraps}
          color={outline ? 'muted' : undefined}
        />
      ))}
    </Tags>
  )
}
