// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, fireEvent, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { runCatchUp } from '@/core/actions/runningEdits'
import { setTenantUrlPrefix } from '@/core/api/url'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import { TenantContext } from '@/core/tenant/context'
import type { Tenant } from '@/core/tenant/tenant'
import { renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import type { Shift } from '@/domain/records/shifts'
import { CancellationReasonSelect, selectCancellationReasons } from '@/domain/select/CancellationReasonSelect'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { CancelShiftsForm } from './CancelShiftsForm'
import { CancelShiftsPage } from './CancelShiftsPage'

// The stubbed fetch and the URL prefix are shared by the whole module, so they would carry over
// into the next test.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

// The order in these lists matters too, as the tests below pick reasons by position. For a worker,
// staff get `DidNotShow` as well and others don't.
test.each([
  ['Worker', true, ['Sick', 'DidNotShow', 'Cancelled', 'Other']],
  ['Worker', false, ['Sick', 'Cancelled', 'Other']],
  ['Client', false, ['Cancelled', 'WentToCompetitor', 'Other']],
  ['Staff', true, ['Mistake', 'NoSuitableCandidates', 'Other']],
] as const)('the reasons on behalf of a %s, for staff: %s', (userType, isStaff, expected) => {
  expect(selectCancellationReasons({ userType }, isStaff)).toEqual(expected)
})

test('a stored reason that workers are never asked for has its name all the same', () => {
  // `Unknown` is in none of the lists above, yet a stored value has to show, here by its Dutch
  // name.
  const { container } = renderForUser(<CancellationReasonSelect userType="Worker" value="Unknown" />)
  expect(container.textContent).toContain('Onbekend')
})

const tenant = { id: 1, name: 'Vlot' } as Tenant

/**
 * Draws the form on a small store, with a fetch that keeps each request body in `sent`. Shifts are
 * numbered from 1 by their position, unless the fields bring an id. `changeShifts` renders the
 * same tree with another list, so the form stays mounted and keeps what was filled in, as when a
 * colleague changes a shift meanwhile.
 */
function renderForm(...shifts: Partial<Shift>[]) {
  const sent: unknown[] = []
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    return new Response('{}')
  })
  setTenantUrlPrefix(1)
  // Worker 5 gets his name from user 9, whose last name is written as a link to show that names
  // are escaped. The one client contact has a role at location 3.
  const { wrapper: Store } = createTestStore(
    {
      ...{ shifts: [], locations: [], roles: [], clients: [], jobs: [], pools: [] },
      workers: [{ id: 5, user_id: 9 }],
      users: [{ id: 9, first_name: 'Bo', last_name: '[Klik](https://elders.example)' }],
      clientContacts: [{ id: 1, client_id: 7, user_id: 2, location_roles: { 3: ['View'] } }],
    },
    { id: 1, type: 'Staff' },
  )
  const route = { key: 'cancel', path: '/', component: () => null }
  const page = { route, match: { url: '/', params: {} }, resources: {}, refetch: async () => ({}) }
  const draw = (list: readonly Partial<Shift>[]) => (
    <TenantContext value={{ domain: null, tenant, refetch: async () => {} }}>
      <Store>
        <PageRouteProvider {...page}>
          <CancelShiftsForm
            shifts={list.map((fields, index) => buildShift({ id: index + 1, ...fields }))}
            redirectTo={null}
          />
        </PageRouteProvider>
      </Store>
    </TenantContext>
  )
  const { rerender } = renderInTheme(draw(shifts))
  return { sent, changeShifts: (...changed: Partial<Shift>[]) => rerender(draw(changed)) }
}

/**
 * Positions of the types in the opened select, for use with `choose`.
 */
const userTypes = { Staff: 0, Client: 1, Worker: 2 }

/**
 * Opens the select with a matching label and clicks the option at that position, counted from 0.
 * The awaited `act` lets React finish its updates before the test goes on.
 */
async function choose(field: RegExp, position: number) {
  fireEvent.click(screen.getByRole('combobox', { name: field }))
  await act(async () => fireEvent.click(screen.getAllByRole('option')[position]!))
}

const submit = () => act(async () => fireEvent.click(screen.getByRole('button', { name: /submit/ })))

test('what was filled in for one who cancels is gone for another', async () => {
  const { sent } = renderForm({ status: 'Booked' })
  await choose(/by-user-type/, userTypes.Client)
  await choose(/by-client-contact/, 0)
  await choose(/cancellation_reason/, 0)
  await choose(/by-user-type/, userTypes.Worker)
  await submit()
  // The switch to Worker cleared the reason picked for the client, so validation stops this
  // submit.
  expect(sent).toEqual([])

  // Position 3 of the worker's reasons for staff is Other, which needs a comment. Two spaces are
  // trimmed to nothing and refused.
  await choose(/cancellation_reason/, 3)
  fireEvent.change(screen.getByRole('textbox', { name: /comments/ }), { target: { value: '  ' } })
  await submit()
  expect(sent).toEqual([])
  expect(screen.getAllByText('[comment-required]').length).toBeGreaterThan(0)

  fireEvent.change(screen.getByRole('textbox', { name: /comments/ }), { target: { value: 'Dicht' } })
  await submit()
  // `by_user_id` is null although a contact was picked while the type was Client.
  expect(sent).toEqual([
    {
      ...{ shift_ids: [1], by_user_type: 'Worker', by_user_id: null },
      ...{ reason: 'Other', comments: 'Dicht', copy_shifts: false },
    },
  ])
})

test('who notes why a worker cancels hears that the client reads it', async () => {
  renderForm({ status: 'Booked' })
  await choose(/by-user-type/, userTypes.Worker)
  // Looks for the accessible description: the info text must be tied to the text box, not just
  // stand near it.
  expect(screen.getByRole('textbox', { name: /comments/, description: /comments-info/ })).toBeTruthy()
})

test('shifts that someone could not have cancelled offer no button', async () => {
  // The different locations block a client. No status is given, so the worker's obstacle and the
  // absent copy field both rest on `buildShift` making open shifts.
  renderForm({ location_id: 3 }, { location_id: 4 })
  for (const [type, problem] of [
    ['Client', '[multiple-locations-not-possible]'],
    ['Worker', '[unbooked-shifts-by-worker]'],
  ] as const) {
    await choose(/by-user-type/, userTypes[type])
    expect(screen.getByText(problem)).toBeTruthy()
    expect(screen.queryByRole('button', { name: /submit/ })).toBeNull()
  }
  // For staff `findObstacle` has no case, so the button is there with the same two shifts.
  await choose(/by-user-type/, userTypes.Staff)
  expect(screen.getByRole('button', { name: /submit/ })).toBeTruthy()
  expect(screen.queryByRole('combobox', { name: /copy-shifts/ })).toBeNull()
})

test('shifts that were cancelled or declared stay out of it, and only booked ones can open again', async () => {
  // The ids are 1 Booked, 2 Cancelled, 3 Open and 4 Declared. Only 1 and 3 are editable, so two
  // drop out, and one of the two that stay is booked, which brings up the text about booked ones
  // only.
  const { sent } = renderForm(
    ...(['Booked', 'Cancelled', 'Open', 'Declared'] as const).map((status) => ({ status })),
  )
  expect(screen.getByText(/already-cancelled/)).toBeTruthy()
  expect(screen.getByText('[copy-shifts.booked-only]')).toBeTruthy()
  await choose(/by-user-type/, userTypes.Staff)
  await choose(/cancellation_reason/, 0)
  await submit()
  expect(sent).toMatchObject([{ shift_ids: [1, 3] }])
})

test('who calls off shifts hears that a colleague has booked someone on them, or was first', async () => {
  const { changeShifts } = renderForm({ status: 'Open' }, { status: 'Booked' })
  await choose(/by-user-type/, userTypes.Staff)
  // The second shift was booked from the start, which is no news.
  expect(screen.queryByText(/just-booked/)).toBeNull()
  // Only the first shift goes from open to booked while the form is mounted.
  changeShifts({ status: 'Booked', worker_id: 5 }, { status: 'Booked' })
  expect(screen.getByText('[just-booked]')).toBeTruthy()
  // names are no marks
  expect(screen.getByText(/^Bo \[Klik\].*, /)).toBeTruthy()

  // Nothing editable is left now, so the fields and the button give way to the callout.
  changeShifts({ status: 'Cancelled' }, { status: 'Cancelled' })
  expect(screen.getByText(/all-cancelled/)).toBeTruthy()
  expect(screen.queryByRole('button', { name: /submit/ })).toBeNull()
})

test('who calls off booked shifts that have begun hears that hours already worked are lost', () => {
  const begun = { date: '2020-03-02', starts_at: '2020-03-02 22:45:00', ends_at: '2020-03-03 07:15:00' }
  const ahead = { date: '2099-03-02', starts_at: '2099-03-02 07:00:00', ends_at: '2099-03-02 15:30:00' }
  // One shift is booked but lies ahead, the other has begun but is open, so neither meets both
  // conditions of the notice.
  const { changeShifts } = renderForm({ status: 'Booked', ...ahead }, { status: 'Open', ...begun })
  expect(screen.queryByText(/begun/)).toBeNull()
  // Now the shift that has begun is booked as well.
  changeShifts({ status: 'Booked', ...ahead }, { status: 'Booked', ...begun })
  expect(screen.getByText('[begun.message]')).toBeTruthy()
})

test('a booking that came while the form waited for others’ changes is not called off unseen', async () => {
  const { sent, changeShifts } = renderForm({ status: 'Open' })
  await choose(/by-user-type/, userTypes.Staff)
  await choose(/cancellation_reason/, 0)
  // Gets the promise's resolver once the catch-up starts, so the test decides when the waiting
  // ends.
  let endSync = () => {}
  void runCatchUp(() => new Promise<void>((resolve) => (endSync = resolve)))
  // This submit has to wait for the catch-up, which leaves room for the booking to arrive between
  // the click and the request.
  await submit()
  changeShifts({ status: 'Booked', worker_id: 5 })
  endSync()
  await screen.findAllByText(/notice-changed|hier is net iets gewijzigd/)
  expect(sent).toEqual([])
  // The changed notice has been shown by now, so a second submit goes through.
  await submit()
  expect(sent).toMatchObject([{ shift_ids: [1] }])
})

test('a shift that opens again is planned at its day', async () => {
  const shift = { ...buildShift({ id: 7, status: 'Booked', date: '2099-03-02' }), type: 'shifts' }
  // A POST, the cancellation, gets an empty object back. Other requests get shift 7, which the
  // page loads by the id in its route.
  vi.stubGlobal('fetch', async (_url: string, { method }: RequestInit) =>
    Response.json(method === 'POST' ? {} : { data: [{ id: 7, type: 'shifts', attributes: shift }] }),
  )
  setTenantUrlPrefix(1)
  const history = createMemoryHistory('/')
  const match = { url: '/', params: { ids: '7' } }
  const page = { route: { key: 'cancel', path: '/', component: () => null }, match, resources: {} }
  renderForUser(
    <QueryClientProvider client={new QueryClient()}>
      <Router history={history}>
        <PageRouteProvider {...page} refetch={async () => ({})}>
          <TenantContext value={{ domain: null, tenant, refetch: async () => {} }}>
            <CancelShiftsPage />
          </TenantContext>
        </PageRouteProvider>
      </Router>
    </QueryClientProvider>,
    { shifts: [], locations: [], roles: [], clients: [], jobs: [], pools: [], workers: [], users: [] },
  )
  // The form appears only after the shift has been loaded, so the test waits for its first field.
  await screen.findByRole('combobox', { name: /by-user-type/ })
  await choose(/by-user-type/, userTypes.Staff)
  await choose(/Reden/, 0)
  // Position 0 is the option with value `true`. With `copy_shifts` on and a booked shift, the page
  // goes to the planning and not back.
  await choose(/copy-shifts/, 0)
  await submit()
  // The page moves on only after the reply, so the check is repeated until it holds. The query
  // must end with the day of the shift.
  await vi.waitFor(() => expect(history.location.search).toMatch(/datum=2099-03-02$/))
})
