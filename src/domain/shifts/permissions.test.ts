// @vitest-environment jsdom
import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import type { User } from '@/core/auth/user'
import type { ClientContactLocationRole, ShiftStatus } from '@/domain/records/enumKeys'
import { createTestStore } from '@/domain/store/testStore'
import {
  useCanCreateShifts,
  useClientContactLocations,
  useCurrentClientContact,
  useHasLocationRole,
  useShiftPermissions,
} from './permissions'
import { hasLocationRole } from './rules'

type Roles = Record<string, ClientContactLocationRole[]>

/**
 * The contact's `user_id` has to be the 4 that the user gets here, as the hooks find the contact
 * by it. Without `location_roles` there is no contact at all, which isn't the same as one without
 * roles.
 */
function read<Result>(useReader: () => Result, user: Partial<User>, location_roles?: Roles): Result {
  const { wrapper } = createTestStore(
    {
      clientContacts: location_roles ? [{ id: 1, user_id: 4, client_id: 2, location_roles }] : [],
      locations: [{ id: 12 }, { id: 13 }, { id: 14 }],
    },
    { id: 4, ...user },
  )
  return renderHook(useReader, { wrapper }).result.current
}

const client = { type: 'Client' } as const

// The user's type is checked first: a worker is refused even with "Edit" at the location, and
// staff pass even when the shift is declared. A client needs both an open shift and an editor role
// at location 12 itself.
test.each<[user: Partial<User>, roles: Roles | undefined, status: ShiftStatus, expected: boolean]>([
  [{ type: 'Staff' }, undefined, 'Declared', true],
  [{ type: 'Worker' }, { 12: ['Edit'] }, 'Open', false],
  [client, undefined, 'Open', false],
  [client, { 12: ['View'] }, 'Open', false],
  [client, { 12: ['PrimaryContact'] }, 'Open', true],
  [client, { 12: ['PrimaryContact'] }, 'Booked', false],
  [client, { 13: ['Edit'] }, 'Open', false],
])('%j with the roles %j may change a shift that is %s: %s', (user, roles, status, expected) => {
  const { userCanEditShift, userCanCancelShift } = read(useShiftPermissions, user, roles)
  const shift = { location_id: 12, status }
  expect([userCanEditShift(shift), userCanCancelShift(shift)]).toEqual([expected, expected])
})

const mayCreate = { userCanCreateShifts: true, showCreateShiftsPage: true }
const early = { security_settings: { new_client_contact_can_create_shifts: true } } as User['signup_flow']

// Verification comes before roles, so a pending contact gets the page and a reason although "Edit"
// would do. The search for a role goes through the store's locations, not the keys of
// `location_roles`, so 99 never comes up.
test.each<[user: Partial<User>, roles: Roles | undefined, expected: object]>([
  [{ type: 'Staff' }, undefined, mayCreate],
  [{ type: 'Worker' }, undefined, { userCanCreateShifts: false, showCreateShiftsPage: false }],
  [
    { ...client, signup_state: 'PendingDocuments' },
    { 12: ['Edit'] },
    {
      userCanCreateShifts: false,
      showCreateShiftsPage: true,
      reasonUserCannotCreateShifts: 'ClientContactNotVerified',
    },
  ],
  [{ ...client, signup_state: 'PendingDocuments', signup_flow: early }, { 12: ['Edit'] }, mayCreate],
  [client, { 12: ['PrimaryContact'] }, mayCreate],
  [
    client,
    { 12: ['View'] },
    {
      userCanCreateShifts: false,
      showCreateShiftsPage: false,
      reasonUserCannotCreateShifts: 'NoLocationsWithProperRole',
    },
  ],
  // 99 is a location that was deleted
  [
    client,
    { 99: ['Edit'] },
    {
      userCanCreateShifts: false,
      showCreateShiftsPage: false,
      reasonUserCannotCreateShifts: 'NoLocationsWithProperRole',
    },
  ],
])('%j with the roles %j creates shifts: %j', (user, roles, expected) => {
  // The whole object is compared, so a reason where the row expects none fails too.
  expect(read(useCanCreateShifts, user, roles)).toEqual(expected)
})

test('a client contact deals with the locations where it has a role', () => {
  const roles: Roles = { 12: ['PrimaryContact'], 13: ['View'], 14: [] }
  const idsFor = (user: Partial<User>, required?: ClientContactLocationRole | ClientContactLocationRole[]) =>
    read(() => useClientContactLocations(required), user, roles).map(({ id }) => id)
  // An empty list of roles, as at 14, drops the location even when no role is asked for.
  expect(idsFor(client)).toEqual([12, 13])
  // "Edit" on its own is widened to `shiftEditorRoles`, which the primary contact at 12 meets; a
  // list is taken as it stands.
  expect(idsFor(client, 'Edit')).toEqual([12])
  expect(idsFor(client, ['View', 'FinancialContact'])).toEqual([13])
  // Staff skip the filter on roles and get each location in the store.
  expect(idsFor({ type: 'Staff' }, 'Edit')).toEqual([12, 13, 14])
  expect(read(() => useHasLocationRole('View'), client, roles)).toBe(true)
  // With a location only the roles held there count: "View" at 13 doesn't help at 12, and
  // "PrimaryContact" doesn't stand in for it.
  expect(read(() => useHasLocationRole('View', 12), client, roles)).toBe(false)
})

// An empty array is truthy, so `hasLocationRole` looks for a match in it and finds none; only
// leaving the argument out asks for any role.
test('an empty list of roles is met by nobody', () => {
  const contact = { location_roles: { 12: ['View' as const] } }
  expect([
    hasLocationRole(contact, 12),
    hasLocationRole(contact, 12, []),
    hasLocationRole(contact, 13),
  ]).toEqual([true, false, false])
})

test('screens for client contacts fail for others', () => {
  // React reports errors thrown during rendering on the console; this keeps the expected one out
  // of the test output.
  vi.spyOn(console, 'error').mockReturnValue()
  expect(read(() => useCurrentClientContact(true), { type: 'Staff' })).toBeNull()
  expect(() => read(() => useCurrentClientContact(), { type: 'Staff' })).toThrow(
    'No client contact logged in',
  )
})
