// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import { type ReactNode, useState } from 'react'
import { expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { toApiDateTime } from '@/core/dates/parse'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import type { RouteMatch } from '@/core/router/patterns'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import type { ClientOpenShift } from '@/domain/clients/currentClient'
import { renderForUser } from '@/domain/display/testSurroundings'
import { buildShift, worker } from '@/domain/rates/fixtures'
import type { Optation, Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { ActionButton } from '@/ui/actions/ActionButton'
import { ClientBookingForm } from '../booking/ClientBookingForm'
import { ClientOptationDetails } from '../reaction/ClientOptationDetails'
import { OptatedShiftList } from '../reaction/OptatedShiftList'
import { useCancelOptationsAction } from '../reaction/useCancelOptationsAction'
import { BookedNotice } from './BookedNotice'
import { CancelRequestShiftsForm } from './CancelRequestShiftsForm'
import { ClientRequestDetails } from './ClientRequestDetails'
import { ShiftWorkerChoice } from './choice/ShiftWorkerChoice'
import { ClientRequestOfRoute } from './model/ClientRequestOfRoute'
import { ClientRequestProvider } from './model/ClientRequestProvider'
import type { ClientRequest, RequestWorker } from './model/clientRequest'
import { ClientRequestContext, type ClientRequestContextValue } from './model/context'
import { findBookedShift } from './model/workerChoice'
import { OptatedWorkerItem } from './OptatedWorkerItem'

/**
 * Draws content as the user with id 4, whom the `contact` fixture names in `user_id`. The lists in
 * `records` replace the empty ones as a whole, and what has no empty list here, such as `clients`
 * or `optations`, must be given by the test that needs it. The query client is new each time, so
 * no answer is left over from an earlier test.
 */
const show = (content: ReactNode, records = {}, address = '/') =>
  renderForUser(
    <QueryClientProvider client={new QueryClient()}>
      <TenantContext value={{ tenant: { id: 1 } } as SelectedTenant}>
        <Router history={createMemoryHistory(address)}>{content}</Router>
      </TenantContext>
    </QueryClientProvider>,
    { ...{ shifts: [], workers: [], locations: [], clientContacts: [], ...records } },
    { id: 4, type: 'Client' },
  )

/**
 * Shifts 1, 2 and 3, which differ in nothing but their id.
 */
const all = [1, 2, 3].map((id) => buildShift({ id }))

/**
 * Keeps the shifts in state, so that the button can take away the first while the form stays
 * mounted and remembers what was ticked.
 */
function CancelPage() {
  const [shifts, setShifts] = useState(all)
  return (
    <>
      <button type="button" onClick={() => setShifts(all.slice(1))}>
        Boek de eerste
      </button>
      <CancelRequestShiftsForm
        request={{ title: 'Kok', shifts, clientUri: { show: '/' } } as unknown as ClientRequest}
      />
    </>
  )
}

// The first checkbox chooses all three shifts. Once shift 1 is gone from the request the count has
// to follow to 2, though nobody unticked anything.
test('a shift that is booked in the meantime is not called off with the others', () => {
  show(<CancelPage />)
  fireEvent.click(screen.getAllByRole('checkbox')[0]!)
  const submit = screen.getByRole('button', { name: /Diensten annuleren/ })
  expect(submit.textContent).toContain('(3)')
  fireEvent.click(screen.getByRole('button', { name: 'Boek de eerste' }))
  expect(submit.textContent).toContain('(2)')
})

// Neither case has shifts; only the location differs. The contact has a role at 3, so there the
// shifts are the reason, and none at 5, so there the missing rights are.
test.each([
  ['without open shifts', '3', 'staan niet meer open'],
  ['at a location of colleagues', '5', 'geen rechten op die locatie'],
])('whoever is led away from a request %s reads why', (_, location, reason) => {
  // The toast has no other kind than `info`, so a message of another kind would make the test
  // fail.
  const info = vi.fn()
  const url = `/aanvragen/${location}/1/0/0`
  show(
    <FeedbackContext value={{ toast: { info } } as unknown as Feedback}>
      <PageRouteProvider
        route={{ key: 'show', path: url, component: () => null }}
        match={{ url, params: { location } } as unknown as RouteMatch}
        resources={{}}
        refetch={async () => ({})}
      >
        <ClientRequestOfRoute render={() => null} />
      </PageRouteProvider>
    </FeedbackContext>,
    { clients: [{ id: 2 }], clientContacts: [contact], optations: [], roles: [], jobs: [] },
    url,
  )
  expect(info).toHaveBeenCalledWith(expect.stringContaining(reason))
})

// The part after the # holds a list of shift ids: of the three shifts only 2 is chosen, hence the
// count of 1.
test('whoever comes from a shift to call it off finds that one chosen', () => {
  show(<CancelPage />, {}, '/#selectie=[2]')
  expect(screen.getByRole('button', { name: /Diensten annuleren/ }).textContent).toContain('(1)')
})

// The fields of a row are laid over the booked shift. The empty row leaves it equal to the open
// one but for its id, status and worker.
test.each([
  ['a copy of the shift, whose last place is open', { reason_for_copy: 'MultipleWorkersRequired' }],
  ['the shift itself, of which another place came free', {}],
])(
  'whoever calls off what is left of a day reads that someone comes all the same, who has %s',
  (_, fields) => {
    const shift = buildShift({ id: 1, status: 'Open' })
    const { location_id, role_id } = shift
    const booked = { ...shift, id: 2, status: 'Booked', worker_id: 5, ...fields }
    // Worker 6 is booked at the same location and role but at other times, and isn't a copy, so
    // they must not be counted with worker 5.
    const otherTimes = {
      ...booked,
      id: 3,
      worker_id: 6,
      starts_at: '2026-03-06 08:00:00',
      reason_for_copy: null,
    }
    const place = { location: { id: location_id }, role: { id: role_id }, clientUri: { show: '/' } }
    const request = { title: 'Kok', shifts: [shift], ...place }
    show(<CancelRequestShiftsForm request={request as unknown as ClientRequest} />, {
      shifts: [shift, booked, otherTimes],
    })
    // The Dutch verb is in the singular: one person comes all the same.
    expect(screen.getByText(/al geboekt en komt gewoon werken/)).toBeTruthy()
  },
)

// Workers 5, 6 and 7 start at 08:00 and worker 8 at 06:00, so three are expected. The copy for
// worker 5 is what ties the open shift to the 08:00 start; the other two share that start,
// whatever their own reason for being a copy.
test('whoever changes the rest of a day reads how many come at the times that it had', () => {
  const open = buildShift({ id: 1, status: 'Open' })
  const booked = { ...open, status: 'Booked', starts_at: '2026-03-06 08:00:00' }
  const request = { shifts: [open], location: { id: open.location_id }, role: { id: open.role_id } }
  show(<BookedNotice request={request as unknown as ClientRequest} deed="edit" />, {
    shifts: [
      { ...booked, id: 2, worker_id: 5, reason_for_copy: 'MultipleWorkersRequired' },
      { ...booked, id: 3, worker_id: 6, reason_for_copy: 'OriginalShiftWasCancelled' },
      { ...booked, id: 4, worker_id: 7 },
      { ...booked, id: 5, worker_id: 8, starts_at: '2026-03-06 06:00:00' },
    ],
  })
  expect(screen.getByText(/al geboekt/).textContent).toContain('3 kandidaten')
})

/**
 * Draws a request of one shift to which nobody has reacted. `fields` change the shift, and `role`
 * is what the contact may do at location 3, which is also the request's location; the two must
 * stay the same number for the role to count.
 */
function showRequest(fields: Partial<Shift>, flowPreset = {}, role = 'Edit') {
  const shift = { ...buildShift(fields), optations: [], workersWithActiveOptations: [] }
  const request = {
    ...{ title: 'Kok', shifts: [shift], location: { id: 3 }, role: { id: 2 }, flowPreset },
    ...{ optatedWorkers: [], activeOptatedWorkers: [], clientUri: { show: '/' } },
  } as unknown as ClientRequest
  show(
    <ClientRequestProvider request={request}>
      <ClientRequestDetails />
    </ClientRequestProvider>,
    { clients: [{ id: 2 }], clientContacts: [{ ...contact, location_roles: { 3: [role] } }] },
  )
}

// Each shift is made at this very moment, so that age can't be why the thanks stay away; what
// differs is the role and the reason for the copy.
test.each([
  ['asks for someone is thanked', null, 'Edit', 1],
  ['may only look at what a colleague asked for is not', null, 'View', 0],
  ["gets another's place open again is not", 'OriginalShiftWasCancelled', 'Edit', 0],
] as const)('a client that %s', (_, reason_for_copy, role, count) => {
  showRequest({ created_at: toApiDateTime(new Date()), reason_for_copy }, {}, role)
  // `queryAllByText` gives an empty list where `getAllByText` would throw, so one line serves both
  // the count of 1 and that of 0.
  expect(screen.queryAllByText('Bedankt voor je aanvraag')).toHaveLength(count)
})

test('the thanks for a request go after a while, on a page that stays open', () => {
  // Only the date and intervals are faked; timeouts stay real for the libraries that wait with
  // them.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] })
  try {
    showRequest({ created_at: toApiDateTime(new Date()) })
    expect(screen.getByText('Bedankt voor je aanvraag')).toBeTruthy()
    // Six minutes pass at once. `act` has React finish drawing what the interval changed before
    // the next line looks.
    act(() => vi.advanceTimersByTime(6 * 60_000))
    expect(screen.queryByText('Bedankt voor je aanvraag')).toBeNull()
  } finally {
    // Stands in `finally` so that the real clock comes back for later tests even when an
    // expectation fails.
    vi.useRealTimers()
  }
})

// Both flows get the same shift and the same expectations. The remark is looked up by its title
// attribute, not by its text.
test.each([
  ['the agency', {}],
  ['the client', { clientCanBook: true }],
])('a request for which %s chooses shows the kind of duty and the remarks', (_, flowPreset) => {
  showRequest({ on_call_shift_type: 'SleepAtLocation', comments: 'Graag Daan' }, flowPreset)
  expect(screen.getByText('Slaapdienst')).toBeTruthy()
  expect(screen.getByTitle('Graag Daan')).toBeTruthy()
})

/**
 * Two workers from one fixture: Ali keeps its id and Bea gets 900. The user has the id of the
 * worker, and both are called Vos, so that a test can make namesakes of them by changing one first
 * name.
 */
const [ali, bea] = [worker, { ...worker, id: 900 }].map((each, index) => ({
  ...each,
  user: { id: each.id, first_name: ['Ali', 'Bea'][index], last_name: 'Vos' },
}))
/**
 * The signed-in contact: `user_id` is the id that `show` signs in with, and location 3 is the only
 * one where they have a role.
 */
const contact = { id: 1, client_id: 2, user_id: 4, location_roles: { 3: ['Edit'] } }
/**
 * An active reaction of each worker to shift 7, the id that the tests below give to their open
 * shift. Ali's comes first, which is why `slice(1)` leaves Bea's and `slice(0, 1)` Ali's.
 */
const wanted = [ali, bea].map((each, index) => ({
  ...{ id: index, shift_id: 7, worker_id: each!.id, status: 'Active' },
}))

// The shift has two places and stays as it is; what Ali got is shift 8, equal to it but for id,
// status and worker. The reaction is cancelled in both cases, so the outcome has to come from
// shift 8.
test.each([
  ['Booked', 'Geboekt'],
  ['Cancelled', 'Geannuleerd'],
])('who got one of the places of a shift, which is %s now, reads as %s', (status, outcome) => {
  const shift = buildShift({ id: 7, number_of_workers: 2 })
  const optations = [{ ...wanted[0], status: 'Cancelled', cancel_reason: 'WorkerBooked' }]
  const context = { request: { shifts: [shift] } } as unknown as ClientRequestContextValue
  const user = { ...ali!.user, login_disabled: true }
  // A closed account and no active reaction: for someone without a place this is reason enough to
  // read that they can't be booked.
  const reacted = { ...ali, user, optations, activeOptations: [], isActive: false, accountIsActive: false }
  show(
    <ClientRequestContext value={context}>
      <OptatedWorkerItem worker={reacted as unknown as RequestWorker} uri={() => '/'} />
    </ClientRequestContext>,
    { shifts: [shift, { ...shift, id: 8, status, worker_id: ali!.id }], workers: [ali] },
  )
  // Found by the status of shift 8, since the reaction itself only says that it was cancelled
  // because the worker was booked.
  expect(screen.getByText(outcome)).toBeTruthy()
  // of who has a place nobody reads that their account is closed, and to choose someone else
  expect(screen.queryAllByText('Niet meer te boeken')).toHaveLength(status === 'Booked' ? 0 : 1)
})

/**
 * Three moments of one day, from which the table below makes its times.
 */
const [noon, one, six] = ['12', '13', '18'].map((hour) => `2026-03-06 ${hour}:00:00`)
/**
 * The copy for worker 5. Its `reason_for_copy` matters: `findBookedShift` accepts other times than
 * those of the chosen shift only for a copy made for several workers.
 */
const copy = { id: 8, status: 'Booked', worker_id: 5, reason_for_copy: 'MultipleWorkersRequired' } as const

// The copy runs from 12:00 to 18:00. With shift 7 from 13:00 to 18:00 they overlap and no other
// shift has the copy's times, so 8 is found. Once shift 9 runs from 12:00 to 18:00 the copy may
// belong to that one, so nothing is. A shift 7 that begins at 18:00 only touches the end of the
// copy, which is no overlap.
test.each([
  ['when the places that are left begin later', [{ id: 7, starts_at: one, ends_at: six }], 8],
  [
    'but not on another shift at that time',
    [
      { id: 7, starts_at: one, ends_at: six },
      { id: 9, starts_at: noon, ends_at: six },
    ],
    undefined,
  ],
  ['nor on a later one of that day', [{ id: 7, starts_at: six }], undefined],
])('who got one of the places of a shift is found there, %s', (_, others, found) => {
  const shifts = [{ ...copy, starts_at: noon, ends_at: six }, ...others].map(buildShift)
  expect(findBookedShift({ shiftId: 7, workerId: 5 }, shifts)?.id).toBe(found)
})

// The same two situations as in the list of workers, now on the page of one reaction: a booked
// shift 8 is told as such, and a cancelled one leaves the reaction as lapsed.
test.each([
  ['Booked', 'Geboekt'],
  ['Cancelled', /is vervallen/],
])('the page of the reaction of who got a place, which is %s now, says %s', (status, title) => {
  const shift = buildShift({ id: 7, number_of_workers: 2 })
  const optations = [{ ...wanted[0], status: 'Cancelled', cancel_reason: 'WorkerBooked' }]
  const request = { shifts: [shift], location: { id: 3 }, clientUri: { show: '/' } }
  show(
    <ClientOptationDetails
      request={request as unknown as ClientRequest}
      worker={ali as unknown as Worker}
      optations={optations as Optation[]}
    />,
    { shifts: [shift, { ...shift, id: 8, status, worker_id: ali!.id }], workers: [ali] },
  )
  expect(screen.getByText(title)).toBeTruthy()
})

/**
 * A hook can only run inside a component, so this one exists to build the action. It turns down
 * Ali's reaction to shift 7, and with `confirm` false the one click of the test is enough.
 */
function TurnDown() {
  const buildAction = useCancelOptationsAction('/')
  return (
    <ActionButton
      action={buildAction({ optations: wanted.slice(0, 1) as Optation[], confirm: false, redirectTo: '/' })}
    />
  )
}

/**
 * Has to stand above the table that uses it, as the rows are made while the module loads and not
 * when a test runs.
 */
const booked = { status: 'Booked', worker_id: ali!.id } as const

// Only a booking on shift 7 itself brings the warning. In the last row Ali has shift 8, which is
// like it, and the turning down still counts as done.
test.each([
  ['that is open', [{ id: 7 }], 'success', 'is afgewezen'],
  ['that they got just before', [{ id: 7, ...booked }], 'warn', 'was al geboekt'],
  ['like one that they have', [{ id: 7 }, { id: 8, ...booked }], 'success', 'is afgewezen'],
] as const)(
  'who turns down someone’s reaction to a shift %s reads what came of it',
  async (_, shifts, kind, text) => {
    // The two kinds that may come; a row names the one that it expects.
    const toast = { success: vi.fn(), warn: vi.fn() }
    // Each request gets the same empty answer, so the difference between the rows can only come
    // from the shifts in the store.
    vi.stubGlobal('fetch', async () => Response.json({}))
    // The prefix is kept outside React and outlives the test, hence the return to null at the end.
    setTenantUrlPrefix(1)
    show(
      <FeedbackContext value={{ toast } as unknown as Feedback}>
        <TurnDown />
      </FeedbackContext>,
      { shifts: shifts.map(buildShift), workers: [ali] },
    )
    fireEvent.click(screen.getByRole('button'))
    // Until the toast is called `lastCall` is undefined and the expectation throws, which has
    // `waitFor` try again.
    await waitFor(() => expect(toast[kind].mock.lastCall?.[0]).toContain(`Ali Vos ${text}`))
    setTenantUrlPrefix(null)
    vi.unstubAllGlobals()
  },
)

// A row changes one field of Ali's user and gives two texts: what is read at the worker, and what
// at the shift for which nobody can be chosen.
test.each([
  [
    'still has to be let in',
    { signup_state: 'PendingStaffValidation' },
    'Nog niet goedgekeurd',
    /controleert nog/,
  ],
  ['has left', { login_disabled: true }, 'Niet meer te boeken', /reacties zijn vervallen/],
])('nobody can book who %s, and a client reads so', (_, account, whyNotWorker, whyNotShift) => {
  // The reaction stays active in both rows, so only the account can be why Ali isn't bookable.
  const optations = wanted.slice(0, 1)
  const reacted = { ...ali, user: { ...ali!.user, ...account }, optations, activeOptations: optations }
  // The reaction is listed but its worker isn't among `workersWithActiveOptations`: someone
  // reacted, and still there is nobody to choose.
  const shift = {
    ...buildShift({ id: 7 }),
    optations,
    activeOptations: optations,
    workersWithActiveOptations: [],
  }
  const request = { shifts: [shift], optatedWorkers: [reacted] }
  show(
    <ClientRequestContext value={{ request } as unknown as ClientRequestContextValue}>
      <OptatedWorkerItem
        worker={{ ...reacted, isActive: true } as unknown as RequestWorker}
        uri={() => '/'}
      />
      <ShiftWorkerChoice shift={shift as unknown as ClientOpenShift} />
    </ClientRequestContext>,
    { workers: [ali], optations },
  )
  expect(screen.getByText(whyNotShift)).toBeTruthy()
  expect(screen.getByText(whyNotWorker)).toBeTruthy()
})

/** The booking of two workers on an open shift for two. */
const showBooking = ({
  shift = {},
  address,
  ...records
}: {
  shift?: object
  address?: string
  shifts?: object[]
  workers?: object[]
  locations?: object[]
  optations?: object[]
  clientContacts?: object[]
} = {}) =>
  show(
    <ClientBookingForm selection={[ali, bea].map((each) => ({ workerId: each!.id, shiftIds: [7] }))} />,
    {
      shifts: [
        buildShift({
          id: 7,
          date: '2999-01-01',
          flow_preset: 'ClientCanBook',
          number_of_workers: 2,
          ...shift,
        }),
      ],
      workers: [ali, bea],
      clientContacts: [contact],
      optations: wanted,
      ...records,
    },
    address,
  )

// Each row takes away one condition of a booking that would otherwise go through. `shift` is laid
// over shift 7 field by field, while the other lists replace those of `showBooking` as a whole.
test.each([
  ['was booked', { shift: { status: 'Booked' } }, /staan niet meer open/],
  ['nobody wants any more', { optations: [] }, /Niet meer te boeken/],
  ['the agency fills now', { shift: { flow_preset: 'Planner' } }, /Niet meer te boeken/],
  [
    'a contact may only look at',
    { clientContacts: [{ ...contact, location_roles: { 3: ['View'] } }] },
    /alleen bekijken/,
  ],
])('a shift that %s can’t be booked', (_, change, notice) => {
  showBooking(change)
  expect(screen.getByText(notice)).toBeTruthy()
  // The notice alone isn't enough: the button has to be gone, not just disabled.
  expect(screen.queryByRole('button', { name: 'Diensten boeken' })).toBeNull()
})

test('who looks at a reaction, or books, reads which shifts are sleeping duties', () => {
  const shift = { id: 7, on_call_shift_type: 'SleepAtLocation' } as const
  const { unmount } = show(
    <OptatedShiftList showsAll shifts={[buildShift(shift)]} worker={ali as unknown as Worker} active={[]} />,
  )
  expect(screen.getByText('Slaapdienst')).toBeTruthy()
  // `screen` looks through the whole document, so the list has to go before the labels of the
  // booking are counted.
  unmount()
  showBooking({ shift })
  // one for each worker
  expect(screen.getAllByLabelText('Slaapdienst')).toHaveLength(2)
})

test('a client can book once the price is there', async () => {
  // Does nothing until `fetch` is called, which puts the promise's `resolve` in its place. This
  // lets the test decide when the answer comes and look at the button before that.
  let answer = (_: Response) => {}
  vi.stubGlobal('fetch', () => new Promise<Response>((resolve) => (answer = resolve)))
  setTenantUrlPrefix(1)
  showBooking()
  const submit = screen.getByRole('button', { name: 'Diensten boeken' })
  // No answer has come yet, so the button is there but can't be used.
  expect(submit).toHaveProperty('disabled', true)
  // An empty list is answer enough: it is the end of the waiting that enables the button.
  answer(new Response('[]'))
  await waitFor(() => expect(submit).toHaveProperty('disabled', false))
  setTenantUrlPrefix(null)
  vi.unstubAllGlobals()
})

// Ali is still in the selection but has no reaction any more, and only Bea's is left.
test('a booking goes on without the one who withdrew, and names them', () => {
  showBooking({ optations: wanted.slice(1) })
  // Comparing the whole list also proves that there is no second card.
  expect(screen.getAllByRole('article').map((card) => card.textContent)).toEqual([
    expect.stringContaining('Bea Vos'),
  ])
  // Ali is named outside the cards, with the day of the shift that they are lost for.
  expect(screen.getByText('Ali Vos').parentElement?.textContent).toContain('1 januari 2999')
})

// Nobody has an active reaction, so by that alone both would be lost. Shift 8, which Ali has with
// a booking, makes the difference.
test('who was booked though no answer came counts as booked, not as lost', () => {
  const open = buildShift({ id: 7, date: '2999-01-01', flow_preset: 'ClientCanBook' })
  const booked = { ...open, id: 8, status: 'Booked', worker_id: ali!.id, booking_id: 12 }
  showBooking({ shifts: [open, booked], optations: [] })
  // One pattern over the whole text checks the order too: Ali has to stand between the two
  // headings, with the link to the booking, and Bea after the second.
  expect(document.body.textContent).toMatch(
    /Geboekt.*Ali Vos.*Bekijk de boeking.*Niet meer te boeken.*Bea Vos/,
  )
})

test('one of the chosen workers can be left out', () => {
  showBooking()
  fireEvent.click(screen.getByRole('button', { name: 'Niet boeken: Ali Vos' }))
  expect(screen.getAllByRole('article')).toHaveLength(1)
  expect(screen.queryByText('Ali Vos')).toBeNull()
  // With one worker left the button to leave someone out is gone, so a booking can't be emptied
  // this way.
  expect(screen.queryByRole('button', { name: /Niet boeken/ })).toBeNull()
})

// Here nothing is clicked: the id after `zonder` in the address is what keeps Ali out, although
// the selection and the reactions still hold both.
test('whoever comes back to a booking isn’t offered again who was left out', () => {
  showBooking({ address: `/?zonder=${ali!.id}` })
  expect(screen.getAllByRole('article').map((card) => card.textContent)).toEqual([
    expect.stringContaining('Bea Vos'),
  ])
})

test('of namesakes a client sees their number and how far away they live', () => {
  // A point has its longitude first. Both homes and the location share longitude 5, so only the
  // latitude makes the distance.
  const at = (latitude: number) => ({ geo_location: { type: 'Point', coordinates: [5, latitude] } })
  showBooking({
    locations: [{ id: 3, client_id: 2, ...at(52) }],
    workers: [
      { ...ali, ...at(52.1) },
      { ...bea, ...at(52.3), user: { ...bea!.user, first_name: 'Ali' } },
    ],
  })
  // A degree of latitude is about 111 km: from 52 to 52.1 is 11 km and to 52.3 is 33 km, both
  // rounded. Bea is called Ali here, so without the facts in brackets the two names would be
  // equal.
  const names = [ali, bea].map((each, index) => `Ali Vos (#${each!.id}, ${[11, 33][index]} km)`)
  for (const name of names) expect(screen.getByText(name)).toBeTruthy()
})
