// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { RelationshipsCard } from '@/blocks/people/RelationshipsCard'
import type { UserSignupState } from '@/core/auth/user'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { Relationship } from '@/domain/records/people'
import type { Role } from '@/domain/records/settings'
import { UserSignupStateCard } from './overview/UserSignupStateCard'
import { WorkerRolesCell } from './WorkerRolesCell'

// Checks both sides of the limit: three roles still appear as tags, the fourth turns them into a
// count.
test('more than three roles are only counted', () => {
  const roles = ['Kok', 'Afwas', 'Gastheer', 'Bar'].map((nl, id) => ({ id, title: { nl } }) as Role)
  const read = (row: { roles: Role[] }) => renderForUser(<WorkerRolesCell row={row} />).container.textContent
  // Given as Kok, Afwas, Gastheer, the tags come out sorted by title. textContent puts nothing
  // between them, hence the one long word.
  expect(read({ roles: roles.slice(0, 3) })).toBe('AfwasGastheerKok')
  expect(read({ roles })).toBe('4 rollen')
})

// The button needs both a worker record and an incomplete signup: Complete fails on the second,
// PendingBasicInformation has no record here. The test's title fills in the first three values
// only; the fourth, about the explainer, isn't named in it.
test.each<[state: UserSignupState, hasWorker: boolean, button: boolean, explainer: boolean]>([
  ['PendingDocuments', true, true, true],
  ['PendingStaffValidation', true, true, false],
  ['PendingBasicInformation', false, false, false],
  ['Complete', true, false, false],
])(
  'in state %s, with worker record %s, staff can approve: %s',
  (signup_state, hasWorker, button, explainer) => {
    const user = { id: 4, type: 'Worker', email: '', first_name: 'Noor', last_name: 'Bos' } as const
    const { container } = renderForUser(
      <Router history={createMemoryHistory('/')}>
        <UserSignupStateCard user={{ ...user, signup_state, created_at: '2026-03-01 12:00:00' }} />
      </Router>,
      {
        signupFlows: [],
        roles: [{ id: 1 }],
        workers: hasWorker ? [{ id: 7, user_id: 4, role_ids: [] }] : [],
      },
    )
    // The one role in the store isn't archived, so the card shows the callout rather than the
    // notice about adding roles. queryByRole gives null when there is no button and throws when
    // there are several.
    expect(Boolean(screen.queryByRole('button'))).toBe(button)
    expect(container.textContent?.includes('explainer')).toBe(explainer)
    // who has none is offered no work, approved or not
    expect(container.textContent?.includes('no-roles')).toBe(hasWorker)
  },
)

// The cases stand in another order than the expected one, so leaving them unsorted would fail.
test('who worked last comes first, then who is booked, and who has been away long comes last', () => {
  const cases: [name: string, status: Relationship['status'], last?: string][] = [
    ['Weg', 'Stale'],
    ['Voorgesteld', 'Introduced'],
    ['Geboekt', 'Booked'],
    ['Ooit', 'Stale', '2020-01-01'],
    ['Onlangs', 'Active', '2026-03-01'],
  ]
  // The index of a case is the id of both its location and its relationship, which links the two.
  // All share worker 5 and client 7, so only the status and the last shift differ.
  renderForUser(
    <Router history={createMemoryHistory('/')}>
      <RelationshipsCard worker={{ id: 5 }} />
    </Router>,
    {
      ...{ workers: [{ id: 5 }], clients: [{ id: 7, name: 'Bakkerij Bos' }], clientContacts: [] },
      locations: cases.map(([name], id) => ({ id, client_id: 7, name })),
      relationships: cases.map(([, status, last_worked_shift_date], id) => ({
        ...{ id, location_id: id, worker_id: 5, client_id: 7, status, last_worked_shift_date },
        number_of_worked_shifts: 0,
      })),
    },
  )
  const names = cases.map(([name]) => name)
  // Each row is traced back to its case by the text it starts with. A row that fits none becomes
  // undefined, which makes the comparison below fail.
  const rows = screen
    .getAllByRole('listitem')
    .map(({ textContent }) => names.find((name) => textContent?.startsWith(`${name} (Bakkerij Bos)`)))
  // A last shift outweighs the status: Ooit is Stale but has worked, so it comes before Geboekt,
  // who is Booked without a shift. Onlangs worked later than Ooit and leads. Among those without a
  // shift the order is Booked, Introduced, Stale.
  expect(rows).toEqual(['Onlangs', 'Ooit', 'Geboekt', 'Voorgesteld', 'Weg'])
})
