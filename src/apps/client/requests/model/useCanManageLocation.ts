/*
 * Combines the type of the signed-in user with their role at one location into a yes or no;
 * without a user the answer is no.
 */
import { toModelId } from '@/blocks/shifts/cells/recordHelpers'
import { useAuthContext } from '@/core/auth/context'
import type { Location } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { useHasLocationRole } from '@/domain/shifts/permissions'
import { shiftEditorRoles } from '@/domain/shifts/rules'

/** Whether the signed-in user decides on the shifts and reactions of a location. */
export function useCanManageLocation(location: Pick<Location, 'id'> | RecordId): boolean {
  const userType = useAuthContext()?.user?.type
  // Asked before the type is looked at, since a hook has to run on every render, also for staff.
  const isEditor = useHasLocationRole(shiftEditorRoles, toModelId(location))
  return userType === 'Staff' || (userType === 'Client' && isEditor)
}
