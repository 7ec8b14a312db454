// @vitest-environment jsdom
import { act, cleanup, renderHook, screen } from '@testing-library/react'
import { useAtom, useAtomValue, useStore } from 'jotai'
import { type ComponentType, Fragment, type ReactNode } from 'react'
import { expect, test } from 'vitest'
import { toApiDate } from '@/core/dates/parse'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { matchPath } from '@/core/router/patterns'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import { keyRecords } from '@/core/store/resource'
import { createTestStore } from '@/domain/store/testStore'
import { ClientRequestOfRoute } from './ClientRequestOfRoute'
import { ClientRequestProvider } from './ClientRequestProvider'
import { useClientRequestContext } from './context'
import { useClientRequest } from './useClientRequest'

const today = toApiDate('Today')
/**
 * The id doubles as the starting hour, so shift 2 starts at 02:00 and ids must stay below 10. The
 * given fields come last and replace the defaults.
 */
const shift = (id: number, fields: object = {}) => ({
  ...{ id, client_id: 2, location_id: 3, role_id: 7, status: 'Open', flow_preset: 'ClientCanBook' },
  ...{ date: today, starts_at: `${today} 0${id}:00:00`, ends_at: `${today} 23:00:00`, ...fields },
})
const optation = (id: number, shift_id: number, worker_id: number, fields: object = {}) => ({
  ...{ id, shift_id, worker_id, status: 'Active', ...fields },
})

/**
 * User 4 is a contact with a role at location 3 only. Workers 11 to 14 respond to shifts 1 and 2,
 * while 15 responded to shift 1 before it was changed.
 */
const records = {
  clients: [{ id: 2 }],
  clientContacts: [{ id: 1, client_id: 2, user_id: 4, location_roles: { 3: ['PrimaryContact'] } }],
  locations: [{ id: 3, client_id: 2, name: 'West' }],
  roles: [{ id: 7, title: { nl: 'Kok' } }],
  jobs: [{ id: 5 }],
  shifts: [
    shift(1),
    shift(2, { number_of_workers: 2 }),
    shift(3, { job_id: 5 }),
    shift(4, { flow_preset: 'Default' }),
    shift(5, { flow_preset: 'Planner' }),
    shift(6, { flow_preset: 'WorkerCanBook' }),
    shift(7, { status: 'Booked' }),
    // the client may not see this job
    shift(8, { job_id: 6 }),
  ],
  users: [
    { id: 11, first_name: 'Cor' },
    { id: 12, first_name: 'Bea' },
    { id: 13, first_name: 'Ali' },
    { id: 14, first_name: 'Dirk', login_disabled: true },
    { id: 15, first_name: 'Eva' },
  ],
  workers: [11, 12, 13, 14, 15].map((id) => ({ id, user_id: id })),
  optations: [
    ...[11, 12, 13, 14].flatMap((worker) => [
      optation(worker * 10, 1, worker),
      optation(worker * 10 + 1, 2, worker),
    ]),
    optation(9, 1, 15, { shift_changed_after_optation: true }),
  ],
}

/**
 * Draws nothing until the request is found, so the hook under test runs only with a context around
 * it.
 */
function Providers({ children }: { children: ReactNode }) {
  const request = useClientRequest()
  return request && <ClientRequestProvider request={request}>{children}</ClientRequestProvider>
}

/** What a hook gives on the page of a request. */
function renderOn<Result>(
  path: string,
  useReader: () => Result,
  Page: ComponentType<{ children: ReactNode }> = Fragment,
) {
  const history = createMemoryHistory(path)
  // Filling show with parameter names gives the pattern that matchPath needs to read the location,
  // role, job and flow from the address.
  const route = {
    ...{ key: 'show', component: () => null },
    path: clientRoutes.requests.show(':location', ':role', ':job', ':clientCanBook'),
  }
  const { atoms, wrapper: Store } = createTestStore(records, { id: 4, type: 'Client' })
  // The match is worked out from the starting path and stays the same when the history moves on,
  // so the tests read a redirect from the history.
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Store>
      <PageRouteProvider
        route={route}
        match={matchPath(route.path, path)!}
        resources={{}}
        refetch={async () => ({})}
      >
        <Router history={history}>
          <Page>{children}</Page>
        </Router>
      </PageRouteProvider>
    </Store>
  )
  return { atoms, history, result: renderHook(useReader, { wrapper }).result }
}

// The address holds location, role, job and whether the client can book, with 0 for no job. So
// 3/7/0/0 gathers the shifts of every preset but ClientCanBook, and shift 7 is in no request
// because it is no longer open.
test.each([
  ['3/7/0/1', [1, 2]],
  ['3/7/5/1', [3]],
  ['3/7/6/1', [8]],
  ['3/7/0/0', [4, 5, 6]],
  ['3/7/5/0', undefined],
  ['3/8/0/1', undefined],
])('the request %s has the shifts %j', (key, ids) => {
  const request = renderOn(`/aanvragen/${key}`, useClientRequest).result.current
  expect(request?.shifts.map(({ id }) => id)).toEqual(ids)
  if (ids) expect(request).toMatchObject({ title: 'Kok', clientUri: { show: `/aanvragen/${key}` } })
})

// In the first two cases the same shift ids are still open under another address, and the page
// leads there. Booked shifts are not open anywhere, which leaves the list of all requests.
test.each([
  ['goes to another place', { location_id: 4 }, '/aanvragen/4/7/0/1'],
  ['the agency fills from now on', { flow_preset: 'Planner' }, '/aanvragen/3/7/0/0'],
  ['was booked', { status: 'Booked' }, '/aanvragen'],
])('whoever looks at a request that %s is led on', (_, change, path) => {
  // The hook sits beside the page, not inside it, so it stays mounted when the page gives way to a
  // redirect.
  const { atoms, history, result } = renderOn('/aanvragen/3/7/0/1', useStore, ({ children }) => (
    <>
      <ClientRequestOfRoute render={() => null} />
      {children}
    </>
  ))
  // Changes shifts 1 and 2, which are the whole request; if one kept its old fields, the request
  // would still exist at its address.
  const shifts = records.shifts.map((each) => (each.id < 3 ? { ...each, ...change } : each))
  act(() => result.current.set(atoms.shifts!, keyRecords(shifts)))
  expect(history.location.pathname).toBe(path)
})

test('a form stays when the agency changes the request meanwhile, and leads on to what became of it', () => {
  const { atoms, history, result } = renderOn('/aanvragen/3/7/0/1', useStore, ({ children }) => (
    <>
      <ClientRequestOfRoute
        keepsShifts
        render={({ clientUri }) => <input aria-label="Opmerking" title={clientUri.show} />}
      />
      {children}
    </>
  ))
  const input = screen.getByLabelText('Opmerking')
  const shifts = records.shifts.map((each) => (each.id < 3 ? { ...each, location_id: 4 } : each))
  act(() => result.current.set(atoms.shifts!, keyRecords(shifts)))
  expect(history.location.pathname).toBe('/aanvragen/3/7/0/1')
  // The very same element has to remain: a form that was mounted anew would have lost what was
  // typed.
  expect(screen.getByLabelText('Opmerking')).toBe(input)
  // Only the way back follows the shifts to location 4, while the address of the form itself stays
  // as it was.
  expect(input.title).toBe('/aanvragen/4/7/0/1')
})

// Dirk still wants the shifts but his login is disabled, and Eva's response predates a change to
// the shift. Both are listed among those who responded, but not among those who can be booked. The
// order is by name, not by id.
test('only who still wants a shift, and may log in, can be booked', () => {
  const request = renderOn('/aanvragen/3/7/0/1', useClientRequest).result.current
  const nameOf = ({ id }: { id: number }) => records.users.find((user) => user.id === id)?.first_name
  expect(request?.optatedWorkers.map(nameOf)).toEqual(['Ali', 'Bea', 'Cor', 'Dirk', 'Eva'])
  expect(request?.activeOptatedWorkers.map(nameOf)).toEqual(['Ali', 'Bea', 'Cor'])
})

const openRequest = () =>
  renderOn(
    '/aanvragen/3/7/0/1',
    () => {
      const value = useClientRequestContext()
      const [lost, forgetLost] = useAtom(value.atoms.lostWorkers)
      const selection = useAtomValue(value.atoms.planningSelection)
      // Flattens each entry to the shift id followed by its workers, so [2, 13, 12] means that
      // shift 2 has 13 first and then 12.
      const chosen = [...selection].map(([id, cells]) => [id, ...cells.map(({ workerId }) => workerId)])
      return { ...value, chosen, lost, forgetLost, store: useStore() }
    },
    Providers,
  )

test('the worker chosen last for all shifts comes first, and a full shift loses its last', () => {
  const { result: first } = openRequest()
  expect(first.current).toMatchObject({ userCanBook: true, userCanEdit: true })
  // Each call puts its worker in front. Shift 1 has one place and ends with 13; shift 2 has two
  // and keeps 13 and 12, pushing out 11. The call for 14 does nothing, as he is not among the
  // active workers.
  act(() => {
    for (const worker of [11, 12, 13, 14]) first.current.selectAllShiftsForWorker(worker)
  })
  const chosen = [
    [1, 13],
    [2, 13, 12],
  ]
  expect(first.current.chosen).toEqual(chosen)
  // Unmounts the first page before the second is opened, so the choice can't come from state held
  // by its components.
  cleanup()

  // whoever comes back finds the choice, until one of them withdraws
  const { atoms, result: context } = openRequest()
  expect(context.current.chosen).toEqual(chosen)
  const left = records.optations.filter(({ worker_id }) => worker_id !== 13)
  act(() => context.current.store.set(atoms.optations!, keyRecords(left)))
  // Shift 1 had only worker 13 and drops out of the selection altogether, while shift 2 keeps 12.
  expect(context.current.chosen).toEqual([[2, 12]])
  // A loss is recorded per shift, so one worker who withdraws from two shifts gives two entries.
  expect(context.current.lost).toEqual([1, 2].map((shiftId) => ({ shiftId, workerId: 13 })))
  // Forgetting the losses empties that list and leaves the remaining choice alone.
  act(() => context.current.forgetLost())
  expect(context.current).toMatchObject({ lost: [], chosen: [[2, 12]] })
})
