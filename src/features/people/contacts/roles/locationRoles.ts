// What a contact may do at the locations of its client, as the contact's form changes it.
import type { ClientContactLocationRole } from '@/domain/records/enumKeys'
import type { ClientContact, Location } from '@/domain/records/people'

type Role = ClientContactLocationRole

/** By location id. Without an entry, or with an empty one, the contact has no access there. */
export type LocationRoles = Partial<ClientContact['location_roles']>

export const mainRoles = ['View', 'Edit', 'PrimaryContact'] as const satisfies Role[]
export type MainRole = (typeof mainRoles)[number]

export const extraRoles = ['DeclarationApproval', 'FinancialContact'] as const satisfies Role[]
export type ExtraRole = (typeof extraRoles)[number]

const isMainRole = (role: Role): role is MainRole => mainRoles.some((main) => main === role)

/** The one that allows most. */
export const getMainRole = (roles: readonly Role[]): MainRole | null =>
  mainRoles.findLast((main) => roles.includes(main)) ?? null

/** Who only looks can't have further roles. */
export function withMainRole(roles: readonly Role[], mainRole: MainRole | null): Role[] {
  if (!mainRole) return []
  if (mainRole === 'View') return ['View']
  const others = roles.filter((role) => !isMainRole(role))
  return mainRole === 'Edit' ? ['Edit', ...others] : ['Edit', 'PrimaryContact', ...others]
}

/** Only editors can be given one; others keep what they have from elsewhere. */
export function withExtraRole(roles: readonly Role[], role: ExtraRole, isHeld: boolean): Role[] {
  const others = roles.filter((other) => other !== role)
  const canHold = roles.includes('Edit') || roles.includes(role)
  return isHeld && canHold ? [...others, role] : others
}

/** Makes someone's changes of the roles at a location again, on those that a colleague has saved meanwhile. */
export function redoChanges(
  before: readonly Role[],
  changed: readonly Role[],
  saved: readonly Role[],
): Role[] {
  // who has lost their access there doesn't get it back by another role
  if (before.length && !saved.length) return []
  const mainRole = getMainRole(changed)
  const start = mainRole === getMainRole(before) ? [...saved] : withMainRole(saved, mainRole)
  return extraRoles
    .filter((role) => changed.includes(role) !== before.includes(role))
    .reduce((roles, role) => withExtraRole(roles, role, changed.includes(role)), start)
}

export const findChosenLocations = <Place extends Pick<Location, 'id'>>(
  locations: readonly Place[],
  roles: LocationRoles,
): Place[] => locations.filter(({ id }) => roles[id]?.length)

/** Those of the oldest location with access, which count for all where they are the same everywhere. */
export const getFirstRoles = (locations: readonly Pick<Location, 'id'>[], roles: LocationRoles): Role[] =>
  roles[Math.min(...findChosenLocations(locations, roles).map(({ id }) => id))] ?? []

export const hasDifferentRoles = (
  locations: readonly Pick<Location, 'id'>[],
  roles: LocationRoles,
): boolean =>
  new Set(findChosenLocations(locations, roles).map(({ id }) => roles[id]?.toSorted().join('/'))).size > 1

export const giveRoles = (locations: readonly Pick<Location, 'id'>[], roles: Role[]): LocationRoles =>
  Object.fromEntries(locations.map(({ id }) => [id, roles]))
