// @vitest-environment jsdom

import { fireEvent, screen } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { FilterQuery } from '@/core/filter/query'
import { decompressFilter } from '@/core/query/compressedFilter'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import type { Worker } from '@/domain/records/people'
import type { TestRecords } from '@/domain/store/testStore'
import { SilentResizeObserver } from '@/ui/layout/testResizeObserver'
import { ClientRequestsPage } from '../requests/ClientRequestsPage'
import { ClientDashboardPage } from './ClientDashboardPage'
import { ClientWorkerPage } from './ClientWorkerPage'
import { ClientWorkersPage } from './ClientWorkersPage'
import { ClientWorkersTable } from './ClientWorkersTable'
import { shiftsLink } from './shiftsLink'

// Vitest lifts this call above the imports, so the pages already get the empty card when they
// load.
vi.mock('../../portal/MobileAppAdvertCard', () => ({ MobileAppAdvertCard: () => null }))

// Only Date is fake. Timeouts still run by themselves, which the search test below relies on while
// it waits. Noon at +01:00 is 11:00 in UTC, so today is 12 March in both.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-03-12T12:00:00+01:00'), toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

/**
 * Location ids that differ from the client's 2 and the user's 4, so that a mix-up of ids doesn't
 * go unnoticed.
 */
const [west, east] = [3, 5]
/**
 * A test's own records are spread after these in open, so a list given there replaces the empty
 * one as a whole.
 */
const noRecords = {
  ...{ shifts: [], declarations: [], optations: [], workers: [], relationships: [] },
  ...{ pools: [], poolMembers: [], attributeConfigurations: [], tenantSettings: [] },
}

/** Shows a page to a client contact who may look at two locations, and has these further roles at the first. */
function open(page: ReactNode, records: TestRecords, rolesInWest: string[] = []) {
  // Further roles count at West alone; at Oost the contact can't do more than view. Tests use this
  // to see whether a role is checked per location.
  const location_roles = { [west]: ['View', ...rolesInWest], [east]: ['View'] }
  return renderForUser(
    <Router history={createMemoryHistory('/')}>{page}</Router>,
    {
      ...{ ...noRecords, clients: [{ id: 2 }] },
      clientContacts: [{ id: 1, client_id: 2, user_id: 4, location_roles }],
      locations: [
        { id: west, name: 'West' },
        { id: east, name: 'Oost' },
      ],
      ...records,
    },
    { id: 4, type: 'Client' },
  )
}

test('the dashboard counts the hours that the contact may approve, and whom it can book once', () => {
  // Eight days after the fake today, so these shifts are still to come.
  const openShift = { client_id: 2, location_id: west, status: 'Open', date: '2026-03-20' }
  const bookable = { ...openShift, flow_preset: 'ClientCanBook' }
  const declaration = { approval_required_from_user_type: 'Client' }
  // Shifts 1 and 2 are both declared, but the role holds at West alone, which leaves 1 to approve.
  // Shifts 3, 4 and 5 are the 3 open ones. Worker 7 answered twice and counts once, worker 8
  // cancelled, and worker 9 answered to a shift with the preset Planner, so 1 candidate is left.
  const records = {
    shifts: [
      { id: 1, location_id: west, status: 'Declared' },
      { id: 2, location_id: east, status: 'Declared' },
      { id: 3, ...bookable },
      { id: 4, ...bookable },
      { id: 5, ...openShift, flow_preset: 'Planner' },
    ],
    declarations: [1, 2].map((id) => ({ id, shift_id: id, ...declaration })),
    workers: [7, 9].map((id) => ({ id, user: { first_name: 'Wim' } })),
    optations: [
      { id: 1, shift_id: 3, worker_id: 7, status: 'Active' },
      { id: 2, shift_id: 4, worker_id: 7, status: 'Active' },
      { id: 3, shift_id: 4, worker_id: 8, status: 'Cancelled' },
      { id: 4, shift_id: 5, worker_id: 9, status: 'Active' },
    ],
  }
  // Each call renders anew and reads its own container, so the text of the earlier render doesn't
  // get mixed in.
  const read = (...roles: string[]) => readText(open(<ClientDashboardPage />, records, roles).container)
  // The declarations are there in this render too; the right to view isn't enough to be asked for
  // approval.
  expect(read()).not.toContain('goedkeur')
  const text = read('DeclarationApproval')
  expect(text).toContain('1 dienst wacht op je goedkeuring')
  expect(text).toContain('3 openstaande diensten')
  expect(text).toContain('1 kandidaat heeft gereageerd')
})

test('the workers whose shifts are nearest come first, and the others are a click away', () => {
  // One number serves as the id of both the relationship and the worker. The fields come last, so
  // they can override the status and the location.
  const relationship = (id: number, fields: object) => ({
    ...{ id, worker_id: id, client_id: 2, location_id: west, status: 'Active' },
    ...{ number_of_worked_shifts: 1, ...fields },
  })
  // Seen from 12 March, worker 3 is 1 day away, worker 2 is 2 days and worker 1 is 10, as a next
  // shift goes before a last one; by its last shift, worker 1 would be 0 days away and come first.
  // Workers 4 and 5 drop out by their status. The ten without dates come last, which makes 13
  // known workers, of whom the page shows 12.
  const relationships = [
    relationship(1, { next_booked_shift_date: '2026-03-22', last_worked_shift_date: '2026-03-12' }),
    relationship(2, { next_booked_shift_date: '2026-03-14' }),
    relationship(3, { last_worked_shift_date: '2026-03-11', location_id: east }),
    relationship(4, { status: 'Introduced' }),
    relationship(5, { status: 'Stale', last_worked_shift_date: '2026-03-11' }),
    ...Array.from({ length: 10 }, (_, index) => relationship(10 + index, {})),
  ]
  const ids = relationships.map(({ id }) => id)
  const users = ids.map((id) => ({ id, first_name: `Worker ${id}`, last_name: 'Vos' }))
  const workers = ids.map((id) => ({ id, user_id: id }))
  open(<ClientWorkersPage />, { relationships, workers, users })
  const readNames = () => screen.getAllByRole('heading', { name: /^Worker/ }).map((name) => name.textContent)
  expect(readNames()).toHaveLength(12)
  expect(readNames().slice(0, 3)).toEqual(['Worker 3 Vos', 'Worker 2 Vos', 'Worker 1 Vos'])

  // Worker 3 is the one with a relationship at Oost, so choosing that location leaves a single
  // name.
  fireEvent.click(screen.getByRole('combobox'))
  fireEvent.click(screen.getByRole('option', { name: /Oost/ }))
  expect(readNames()).toEqual(['Worker 3 Vos'])
  // The query throws when nothing matches, so the call is a check by itself, without expect.
  screen.getByRole('button', { name: 'Alle kandidaten bekijken' })
})

test('where nobody has worked for weeks, the earlier workers are a click away', () => {
  // Stale doesn't count as known, so the page has nobody to list, though there is a relationship.
  const relationships = [{ id: 1, worker_id: 1, client_id: 2, location_id: west, status: 'Stale' }]
  open(<ClientWorkersPage />, { relationships, workers: [{ id: 1, user_id: 1 }], users: [{ id: 1 }] })
  screen.getByText('Er is nu niemand bij je geboekt.')
  screen.getByRole('button', { name: 'Alle kandidaten bekijken' })
})

/**
 * The table by itself, without its page. The tenant has just an id here, hence the cast.
 */
const workersTable = (
  <TenantContext value={{ tenant: { id: 1 } } as SelectedTenant}>
    <ClientWorkersTable inline />
  </TenantContext>
)

test('a worker is found by the full name that the list shows', async () => {
  // First and last name are the same; the prefix alone sets them apart. A search that skipped the
  // prefix would find both or neither.
  const users = [
    { id: 8, first_name: 'Noor', last_name_prefix: 'van der', last_name: 'Bos' },
    { id: 9, first_name: 'Noor', last_name: 'Bos' },
  ]
  const relationships = [1, 2].map((id) => ({ id, worker_id: id, client_id: 2, location_id: west }))
  open(workersTable, {
    ...{ relationships, users, workers: users.map(({ id }, index) => ({ id: index + 1, user_id: id })) },
  })
  // The query variant gives an empty list where getAllByText would throw, so a moment without rows
  // is simply a mismatch.
  const readNames = () => screen.queryAllByText(/^Noor .*Bos$/).map((name) => name.textContent)
  expect(readNames()).toHaveLength(2)
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'Noor van der Bos' } })
  // The list may narrow some time after the change event, so the check is repeated until it holds.
  await vi.waitFor(() => expect(readNames()).toEqual(['Noor van der Bos']))
})

test('two workers of one name are told apart', () => {
  const users = [8, 9].map((id) => ({ id, first_name: 'Noor', last_name: 'Bos' }))
  const relationships = [1, 2].map((id) => ({ id, worker_id: id, client_id: 2, location_id: west }))
  const workers = users.map(({ id }, index) => ({ id: index + 1, user_id: id }))
  open(workersTable, { relationships, users, workers })
  // The number is the worker's id, 1 or 2, and not the user's, 8 or 9.
  expect(screen.getAllByText(/^Noor Bos/).map((name) => name.textContent)).toEqual([
    'Noor Bos (#1)',
    'Noor Bos (#2)',
  ])
})

test("a worker's next shift isn't one that is over but not declared yet", () => {
  const relationship = { worker_id: 1, client_id: 2 }
  // Both belong to one worker. The earlier date is the day before the fake today, so simply taking
  // the lowest of the two would show 11 March.
  const relationships = [
    { id: 1, ...relationship, location_id: west, next_booked_shift_date: '2026-03-11' },
    { id: 2, ...relationship, location_id: east, next_booked_shift_date: '2026-03-15' },
  ]
  const { container } = open(workersTable, {
    relationships,
    workers: [{ id: 1, user_id: 8 }],
    users: [{ id: 8 }],
  })
  expect(readText(container)).toContain('15 mrt')
  expect(readText(container)).not.toContain('11 mrt')
})

// The last column is how often the sentence must appear, with 12 March as today.
test.each([
  ['still open', '2026-03-20', 1],
  ['over without anyone', '2026-03-10', 0],
])('of a worker who answered to a shift that is %s, the reaction shows or not', (_, date, count) => {
  // jsdom has no ResizeObserver of its own, and the page can't render without one.
  vi.stubGlobal('ResizeObserver', SilentResizeObserver)
  const worker = { id: 7, user: { id: 8, first_name: 'Wim' }, roles: [] } as unknown as Worker
  const shift = { id: 1, client_id: 2, location_id: west, status: 'Open', flow_preset: 'ClientCanBook', date }
  // The answers get their index as id: 0 for shift 2 and 1 for shift 1. Shift 2 stays open in both
  // cases, so a count of 0 in the second case also proves that an answer to a Planner shift isn't
  // shown.
  open(<ClientWorkerPage worker={worker} />, {
    ...{ documents: [], documentTypes: [], roles: [], jobs: [] },
    // the agency fills the other one
    shifts: [shift, { ...shift, id: 2, date: '2026-03-20', flow_preset: 'Planner' }],
    optations: [2, 1].map((shift_id, id) => ({ id, shift_id, worker_id: 7, status: 'Active' })),
  })
  expect(screen.queryAllByText('Wim wil voor je werken')).toHaveLength(count)
})

test('a link to some shifts leaves the view that was last chosen, which they would else change', () => {
  const filter = {
    q: [{ key: 'worker_id', type: 'ModelId', operator: 'IN', values: [7] }],
  } satisfies FilterQuery
  // The link is a path without a host, which URL can't parse without a base; the host itself plays
  // no part.
  const { searchParams } = new URL(shiftsLink(filter), 'https://agency.example')
  // A parameter that isn't there reads as null, so this fails if the link leaves view out.
  expect(searchParams.get('view')).toBe('')
  expect(decompressFilter(searchParams.get('filter') ?? '')).toEqual(filter)
})

test.each([
  ['who may ask for shifts gets a way to it', ['Edit'], 1, 'Vraag dan nieuwe diensten aan'],
  ['who may only look is told whom to ask', [], 0, 'Vraag het aan een collega'],
])('without requests, %s', (_, roles, count, text) => {
  // Without records of its own, the test falls back on the empty lists. The role under test holds
  // at West alone, so Edit at one of two locations is enough to get the way to ask.
  const { container } = open(<ClientRequestsPage />, {}, roles)
  expect(screen.queryAllByText('Diensten aanvragen')).toHaveLength(count)
  expect(readText(container)).toContain(text)
})
