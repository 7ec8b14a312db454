// What a contact may do at one location, as the window of the role grid changes it. Its rules are not those of the
// contact's form: here someone without access can be the financial contact.
import type { ClientContactLocationRole } from '@/domain/records/enumKeys'

export type Roles = readonly ClientContactLocationRole[]

export const baseSettings = ['None', 'View', 'Edit'] as const
export type BaseSetting = (typeof baseSettings)[number]

export function getBaseSetting(roles: Roles): BaseSetting {
  if (roles.includes('Edit')) return 'Edit'
  return roles.includes('View') ? 'View' : 'None'
}

/** Who may edit again gets back what they had at first. */
export function chooseBaseSetting(setting: BaseSetting, initial: Roles): Roles {
  if (setting === 'None') return []
  return setting === 'View' ? ['View'] : [...new Set<ClientContactLocationRole>(['Edit', ...initial])]
}

export function setRole(roles: Roles, role: ClientContactLocationRole, isHeld: boolean): Roles {
  if (isHeld === roles.includes(role)) return roles
  return isHeld ? [...roles, role] : roles.filter((other) => other !== role)
}
