import { useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import type { User } from '@/core/auth/user'
import { useSyncContext } from '@/core/store/context'
import { useOptionalSyncResource, useSyncResource } from '@/core/store/readers'
import { useStoreValue } from '@/core/store/storeValue'
import { toArray } from '@/core/util/lists'
import type { ClientContactLocationRole } from '@/domain/records/enumKeys'
import type { ClientContact, Location } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { isSignupComplete } from '@/domain/store/userState'
import { getLocationRoles, hasLocationRole, isOpenShift, shiftEditorRoles } from './rules'

/** The client contact that the signed-in user is. */
function useLoggedInClientContact(): ClientContact | undefined {
  const userId = useAuthContext()?.user?.id ?? -1
  const contacts = useSyncContext()?.resources.clientContacts
  if (!contacts) throw new Error('The clientContacts resource is not loaded!')
  // found among the plain records: only their own needs its relations
  const own = useStoreValue(contacts.state.all).find(({ user_id }) => user_id === userId)
  return useStoreValue(contacts.state.model(own?.id)) ?? undefined
}

/** The client contact of a signed-in client user; fails without one, unless it is optional. */
export function useCurrentClientContact(optional: true): ClientContact | null
export function useCurrentClientContact(optional?: false): ClientContact
export function useCurrentClientContact(optional = false): ClientContact | null {
  const userType = useAuthContext()?.user?.type
  const contact = useLoggedInClientContact()
  if (userType === 'Client' && contact) return contact
  if (optional) return null
  throw new Error('No client contact logged in')
}

type PermittedShift = Pick<Shift, 'location_id' | 'status'>

interface ShiftPermissions {
  userCanEditShift: (shift: PermittedShift) => boolean
  userCanCancelShift: (shift: PermittedShift) => boolean
}

/** What the signed-in user may do with a shift, as far as its status allows that at all. */
export function useShiftPermissions(): ShiftPermissions {
  const userType = useAuthContext()?.user?.type
  const contact = useLoggedInClientContact()
  return useMemo(() => {
    const isPermitted = (shift: PermittedShift) =>
      userType === 'Staff' ||
      (userType === 'Client' &&
        isOpenShift(shift) &&
        hasLocationRole(contact, shift.location_id, shiftEditorRoles))
    return { userCanEditShift: isPermitted, userCanCancelShift: isPermitted }
  }, [userType, contact])
}

type RequiredRole = ClientContactLocationRole | readonly ClientContactLocationRole[]

/** Whether the signed-in client contact has one of the roles at the location, or anywhere without one. */
export function useHasLocationRole(roles: RequiredRole, locationId?: RecordId | null): boolean {
  const contact = useLoggedInClientContact()
  const wanted = toArray(roles)
  if (locationId) return hasLocationRole(contact, locationId, wanted)
  return Object.values(contact?.location_roles ?? {}).some((held) =>
    held.some((role) => wanted.includes(role)),
  )
}

interface LocationWithRoles extends Location {
  /** Those of the signed-in client contact; staff have none. */
  roles: readonly ClientContactLocationRole[]
}

/** The locations that the signed-in user deals with; "Edit" is also met by a primary contact. */
export function useClientContactLocations(requiredRole?: RequiredRole): LocationWithRoles[] {
  const isClient = useAuthContext()?.user?.type === 'Client'
  const contact = useLoggedInClientContact()
  const locations = useSyncResource('locations')
  const roleNames =
    requiredRole && (requiredRole === 'Edit' ? shiftEditorRoles : toArray(requiredRole)).join()
  return useMemo(() => {
    if (!isClient) return locations.map((location) => ({ ...location, roles: [] }))
    const wanted = roleNames?.split(',')
    return locations
      .map((location) => ({ ...location, roles: getLocationRoles(contact, location.id) }))
      .filter(({ roles }) => roles.some((role) => !wanted || wanted.includes(role)))
  }, [isClient, contact, locations, roleNames])
}

interface ShiftCreationPermission {
  userCanCreateShifts: boolean
  /** Also where a page tells why the user can't yet. */
  showCreateShiftsPage: boolean
  reasonUserCannotCreateShifts?: 'ClientContactNotVerified' | 'NoLocationsWithProperRole'
}

const mayCreateBeforeVerification = ({ signup_flow }: User): boolean =>
  !!signup_flow?.security_settings?.new_client_contact_can_create_shifts

/** Whether the signed-in user may create shifts, and otherwise why not. */
export function useCanCreateShifts(): ShiftCreationPermission {
  const user = useAuthContext()?.user
  const contact = useLoggedInClientContact()
  const locations = useOptionalSyncResource('locations')
  return useMemo(() => {
    if (user?.type === 'Staff') return { userCanCreateShifts: true, showCreateShiftsPage: true }
    if (user?.type !== 'Client' || !contact)
      return { userCanCreateShifts: false, showCreateShiftsPage: false }
    if (!isSignupComplete(user) && !mayCreateBeforeVerification(user)) {
      return {
        userCanCreateShifts: false,
        showCreateShiftsPage: true,
        reasonUserCannotCreateShifts: 'ClientContactNotVerified',
      }
    }
    // rights at a deleted location stay with the contact
    if (locations.some(({ id }) => hasLocationRole(contact, id, shiftEditorRoles)))
      return { userCanCreateShifts: true, showCreateShiftsPage: true }
    return {
      userCanCreateShifts: false,
      showCreateShiftsPage: false,
      reasonUserCannotCreateShifts: 'NoLocationsWithProperRole',
    }
  }, [user, contact, locations])
}
