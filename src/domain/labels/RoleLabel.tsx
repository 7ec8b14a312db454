/*
 * Draws one role as a muted icon with its title. The role is read from the store by id, so of an
 * object passed in, nothing but its id counts.
 */
import { useSyncModel } from '@/core/store/readers'
import type { Role } from '@/domain/records/settings'
import type { RecordId } from '@/domain/records/values'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { useTitleOfRole } from './roleTitle'

/** Nothing for a role that the store doesn't hold. */
export function RoleLabel({ role }: { role: RecordId | Pick<Role, 'id'> }) {
  const shown = useSyncModel('roles', typeof role === 'number' ? role : role.id)
  const titleOf = useTitleOfRole()
  if (!shown) return null
  // A role without an icon of its own gets the general one for roles.
  return (
    <IconLabel icon={toIconName(shown.icon || modelIcons.role.icon)} color="muted" label={titleOf(shown)} />
  )
}
