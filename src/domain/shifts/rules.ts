import type { ClientContactLocationRole } from '@/domain/records/enumKeys'
import type { ClientContact, Optation } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

type ShiftState = Pick<Shift, 'status'>

export const isOpenShift = ({ status }: ShiftState): boolean => status === 'Open'

/** Whether a worker is or was booked; declared shifts count too. */
export const isBookedShift = ({ status }: ShiftState): boolean => status === 'Booked' || status === 'Declared'

const workFields = ['starts_at', 'ends_at', 'location_id', 'role_id'] as const

type Work = Pick<Shift, (typeof workFields)[number]>

/** A shift for several people has a copy for each who is booked. */
export const isSameWork = (one: Work, other: Work): boolean =>
  workFields.every((field) => one[field] === other[field])

export const isNotCancelledShift = ({ status }: ShiftState): boolean => status !== 'Cancelled'

export const isEditableShift = ({ status }: ShiftState): boolean =>
  status !== 'Cancelled' && status !== 'Declared'

/** Whether a worker still wants the shift as it is now. */
export const isActiveOptation = ({ status, shift_changed_after_optation }: Optation): boolean =>
  status === 'Active' && !shift_changed_after_optation

/** Whether a worker has yet to say that they also want the shift as it has become. */
export const isUnconfirmedOptation = ({ status, shift_changed_after_optation }: Optation): boolean =>
  status === 'Active' && Boolean(shift_changed_after_optation)

/** The pool that a shift is for; one that everyone sees can hold a pool as well, which then says nothing. */
export const getAudiencePoolId = ({
  audience,
  audience_pool_id,
}: Pick<Shift, 'audience' | 'audience_pool_id'>): RecordId | null =>
  audience === 'Pool' ? (audience_pool_id ?? null) : null

/** What a client contact may do at a location. */
export const getLocationRoles = (
  contact: Pick<ClientContact, 'location_roles'> | null | undefined,
  locationId: RecordId,
): readonly ClientContactLocationRole[] => contact?.location_roles?.[locationId] ?? []

/** Whether a client contact has one of the roles at a location, or any role when none are given. */
export function hasLocationRole(
  contact: Pick<ClientContact, 'location_roles'> | null | undefined,
  locationId: RecordId,
  roles?: readonly ClientContactLocationRole[],
): boolean {
  const held = getLocationRoles(contact, locationId)
  return roles ? held.some((role) => roles.includes(role)) : held.length > 0
}

/** The roles that let a client contact create, change and cancel shifts. */
export const shiftEditorRoles: readonly ClientContactLocationRole[] = ['Edit', 'PrimaryContact']

/** The roles that let a client contact see which shifts there are, and who wants them. */
export const shiftViewerRoles: readonly ClientContactLocationRole[] = ['View', 'PrimaryContact', 'Edit']
