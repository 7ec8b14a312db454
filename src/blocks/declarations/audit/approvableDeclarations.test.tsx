// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import type { UserType } from '@/core/auth/user'
import type { FilterCondition } from '@/core/filter/query'
import { renderForUser } from '@/domain/display/testSurroundings'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { AuditGroupList } from './AuditGroupList'
import { useShiftsWithApprovableDeclarations } from './useShiftsWithApprovableDeclarations'

// Nothing is fetched: the hook gets an empty object for an answer, and the tests look at the
// arguments it passed. Vitest hoists this call above the imports, so the hook is loaded with the
// mock in place.
vi.mock('@/shell/dataviews/useUpToDateApiQuery', () => ({ useUpToDateApiQuery: vi.fn(() => ({})) }))

const location = (id: number) => ({ id, client_id: 3 })

function Probe({ id }: { id?: number }) {
  useShiftsWithApprovableDeclarations({ location: id ? location(id) : undefined })
  return null
}

/** The condition on the location with which shifts are asked for. */
function readLocations(type: 'Client' | 'Staff', locationId?: number, role = 'DeclarationApproval') {
  // The contact is tied to the signed-in user by user_id 7 and to the locations by client_id 3.
  // Location 11 never gets the role under test, so it is the one that has to be missing from the
  // results.
  const clientContacts = [
    { id: 1, user_id: 7, client_id: 3, location_roles: { 10: [role], 11: ['View'], 12: [role] } },
  ]
  const none = { workers: [], roles: [], costComponents: [], clients: [], users: [] }
  const locations = [10, 11, 12].map(location)
  renderForUser(<Probe id={locationId} />, { ...none, clientContacts, locations }, { id: 7, type })
  // Calls of earlier renders stay in the mock, as nothing clears it; the last call belongs to the
  // render just above.
  const conditions = vi.mocked(useUpToDateApiQuery).mock.lastCall?.[1]?.filter?.q as FilterCondition[]
  const condition = conditions.find(({ key }) => key === 'location_id')
  // A list of locations stands in `values`, a single one in `value`; undefined means there was no
  // condition on the location.
  return condition?.values ?? condition?.value
}

test('contacts only get what they may approve; staff get what they ask for', () => {
  expect(readLocations('Client')).toEqual([10, 12])
  expect(readLocations('Client', 12)).toEqual([10, 12])
  // The contact may only view 11, so a condition with -1 is expected. Dropping the condition would
  // ask for shifts of every location, as it does for staff in the last case.
  expect(readLocations('Client', 11)).toBe(-1)
  expect(readLocations('Client', undefined, 'View')).toBe(-1)
  expect(readLocations('Staff', 11)).toBe(11)
  expect(readLocations('Staff')).toBeUndefined()
})

// Whether the reader is staff comes from the auth context, while the user type is a prop of the
// list, so the first two cases differ only in that prop. The anchored patterns also demand that
// nothing is added to the plain sentence.
test.each<[string, boolean, UserType, RegExp]>([
  ['staff at a client, whose hours may wait for the agency', true, 'Client', /Administratie, Declaraties/],
  ['staff, of all that waits for them', true, 'Staff', /^Er zijn geen uren om te beoordelen\.$/],
  ['clients, of their own', false, 'Client', /^Er zijn geen uren om te beoordelen\.$/],
])('where nothing waits, it says so to %s', (_, isStaff, userType, text) => {
  const nothing = { groups: [], groupings: [], grouping: 'Location', leftAt: { current: 0 } } as const
  const handlers = { onChangeGrouping: vi.fn(), onOpen: vi.fn() }
  renderForUser(
    <AuthContext value={{ isStaff } as Authentication}>
      <AuditGroupList {...nothing} {...handlers} userType={userType} showWorker showLocation />
    </AuthContext>,
    { workers: [] },
  )
  expect(screen.getByText(text)).toBeTruthy()
})
