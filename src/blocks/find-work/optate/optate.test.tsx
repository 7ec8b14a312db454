// @vitest-environment jsdom
import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import { useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { runCatchUp } from '@/core/actions/runningEdits'
import { setTenantUrlPrefix } from '@/core/api/url'
import type { UserSignupState, UserType } from '@/core/auth/user'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import { FindWorkContext, type FindWorkContextValue, type FindWorkShift } from '@/domain/find-work/context'
import { buildShift, worker } from '@/domain/rates/fixtures'
import type { ShiftAlert } from '@/domain/records/shifts'
import { createTestStore } from '@/domain/store/testStore'
import { FeedbackProvider } from '@/ui/feedback/FeedbackProvider'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { FindWorkDetails } from '../details/FindWorkDetails'
import { planOptation } from './optation'

// Calls to the web worker resolve to an empty object, so no test here waits on a real worker
// thread.
vi.mock('@/core/worker/bridge', () => ({ callWebWorkerFunction: async () => ({}) }))

/**
 * `fields` is spread last, so a test can override the defaults and the id alike. The cast means
 * that the compiler doesn't check the names of those fields.
 */
const build = (id: number, fields: object = {}) =>
  ({
    ...buildShift({ id }),
    ...{
      canSeeClientAndLocationName: false,
      isAvailable: false,
      isPartlyAvailable: false,
      isUnavailable: false,
    },
    ...fields,
  }) as FindWorkShift

/**
 * The 1 is the id of the answer, not of the shift. Several shifts in the table below share it,
 * which does no harm there: `planOptation` only looks at whether there is an answer, and lists the
 * ids of shifts.
 */
const answered = { optation: { id: 1, status: 'Active' } }
const changed = { optation: { id: 1, status: 'Active', shift_changed_after_optation: true } }
const bookable = { flow_preset: 'WorkerCanBook' }
/**
 * The lists stand in the order add, delete, confirm. One that is left out is expected to be empty,
 * not ignored, because `toMatchObject` compares arrays in full.
 */
const plan = (
  mode: string | undefined,
  add: number[] = [],
  remove: number[] = [],
  confirm: number[] = [],
) => ({
  ...{ mode, add_shift_ids: add, delete_shift_ids: remove, confirm_shift_ids: confirm },
})

/**
 * The shift has changed and is still ticked, but another role or a clash keeps it from being
 * confirmed. So the answer stands, and there is nothing to send.
 */
const nothing = { ...plan('EditOptation'), hasChangedShifts: false }

// Each row holds a name, the shifts on the screen, the ids that are ticked and the expected plan.
// In 'another choice', 1 and 2 have answers while 1 and 3 are ticked: 3 is added, 2 is deleted,
// and 1 is in no list because nothing about it changes.
test.each([
  ['a first answer', [build(1), build(2), build(3)], [1, 3], plan('Optate', [1, 3])],
  [
    'another choice',
    [build(1, answered), build(2, answered), build(3)],
    [1, 3],
    plan('EditOptation', [3], [2]),
  ],
  ['a shift that has changed', [build(5, changed), build(6)], [5], plan('EditOptation', [], [], [5])],
  ['one that has got a role of others', [build(5, { ...changed, isForOtherRole: true })], [5], nothing],
  [
    'one that now is at the time of a booking',
    [build(5, { ...changed, conflictingBookedShift: build(6) })],
    [5],
    nothing,
  ],
  ['no more of what has changed', [build(5, changed), build(6)], [], plan('EditOptation', [], [5])],
  ['shifts to book', [build(1, { ...bookable, ...answered }), build(2, bookable)], [2], plan('Book', [2])],
  ['two kinds at once', [build(1), build(2, bookable)], [1, 2], plan(undefined, [1, 2])],
  [
    'one whose worker the client chooses, beside another',
    [build(1, answered), build(2, { flow_preset: 'ClientCanBook' })],
    [1, 2],
    plan('EditOptation', [2]),
  ],
  [
    'one that is offered no more',
    [build(1, answered), build(2, { ...answered, flow_preset: 'Planner' }), build(3)],
    [1, 2, 3],
    plan('EditOptation', [3]),
  ],
  ['nothing yet', [build(1, bookable), build(2)], [], plan('Optate')],
  ['nothing yet, with only shifts to book', [build(1, bookable)], [], plan('Book')],
  [
    'none any more, of shifts that are to be booked by now',
    [build(1, { ...bookable, ...answered }), build(2, bookable)],
    [],
    plan('EditOptation', [], [1]),
  ],
  [
    'none any more, beside a shift to book',
    [build(1, bookable), build(2, answered), build(3, { ...bookable, ...answered })],
    [],
    plan('EditOptation', [], [2, 3]),
  ],
])('%s', (_, shifts, selection, expected) => {
  // Only the keys of `expected` are compared, so `selectedCount` and `terms` go unchecked here,
  // and `hasChangedShifts` is checked only in the rows that use `nothing`.
  expect(planOptation(shifts, selection)).toMatchObject(expected)
})

const sent = vi.fn()
/**
 * Read anew at each request, so a test can set another status after `beforeEach` has run.
 */
const answer = { status: 200 }

beforeEach(() => {
  sent.mockClear()
  answer.status = 200
  setTenantUrlPrefix(1)
  // Calls `sent` before it responds, so an implementation given to `sent` runs while the request
  // is still under way. The url has to be absolute and the body has to be JSON, or this throws.
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit) => {
    sent(new URL(url).pathname.split('/').at(-1), JSON.parse(String(body)))
    return Response.json({ message: 'Te laat' }, { status: answer.status })
  })
})
afterEach(() => {
  vi.unstubAllGlobals()
  // The prefix is kept outside the tests, so it has to be put back by hand.
  setTenantUrlPrefix(null)
})

/**
 * `beforeEach` clears `sent` but not this one. The test that counts its calls is the first to
 * render the page, so a test that succeeds before it would change the count.
 */
const onSuccess = vi.fn()
/**
 * Lets a test change the shifts of the mounted page from outside, as when news arrives from the
 * server. It is empty until `Page` has rendered, and calls belong inside `act`.
 */
const page: { change?: (shifts: FindWorkShift[]) => void } = {}

interface PageProps {
  shifts: FindWorkShift[]
  shiftAlert?: ShiftAlert
  onBack?: () => void
}

/**
 * The prop only gives the first state; later shifts come through `page.change`.
 */
function Page({ shifts: atFirst, shiftAlert, onBack }: PageProps) {
  const [shifts, setShifts] = useState(atFirst)
  page.change = setShifts
  return <FindWorkDetails shifts={shifts} shiftAlert={shiftAlert} onBack={onBack} onSuccess={onSuccess} />
}

function openDetails(
  shifts: FindWorkShift[],
  {
    shiftAlert,
    signup_state,
    onBack,
    userType = 'Worker',
    optations = [],
  }: {
    shiftAlert?: ShiftAlert
    onBack?: () => void
    signup_state?: UserSignupState
    userType?: UserType
    optations?: { id: number; cancel_reason: string }[]
  } = {},
) {
  // Holds only what these tests need, hence the cast by way of `unknown`. The `user` here replaces
  // the one of the fixture altogether.
  const findWork = {
    worker: { ...worker, user: { signup_state } },
    searchProfile: {},
    registerViewedShifts: () => {},
  } as unknown as FindWorkContextValue
  const rateResources = ['costComponents', 'payoutMethods', 'salaryHouses', 'shiftTypes', 'shiftTypeSets']
  const records = {
    ...Object.fromEntries(rateResources.map((name) => [name, []])),
    ...{ attributeConfigurations: [], tenantSettings: [], workerRateAgreements: [], optations },
  }
  const { wrapper: Store } = createTestStore(records, { type: userType })
  return renderInTheme(
    <Store>
      <FeedbackProvider>
        <FindWorkContext value={findWork}>
          <PageRouteProvider
            route={{ key: 'details', path: '/details', component: () => null }}
            match={{ url: '/details', params: {} }}
            resources={{}}
            refetch={async () => ({})}
          >
            <Page shifts={shifts} shiftAlert={shiftAlert} onBack={onBack} />
          </PageRouteProvider>
        </FindWorkContext>
      </FeedbackProvider>
    </Store>,
  )
}

/**
 * The name is a pattern that may match anywhere in the label. Only dots are escaped, so `|` still
 * means "or", and `EditOptation.button` also finds `EditOptation.button_none`. It waits for the
 * button, and fails when more than one matches.
 */
const press = async (name: string) =>
  fireEvent.click(await screen.findByRole('button', { name: new RegExp(name.replaceAll('.', '\\.')) }))

test('a worker answers a call-up, and goes on to more work', async () => {
  openDetails([build(1)], { shiftAlert: { id: 8 } as ShiftAlert })
  expect(screen.getByRole<HTMLButtonElement>('button', { name: /select-shifts-first/ }).disabled).toBe(true)
  fireEvent.click(screen.getByRole('checkbox'))
  await press('Optate.button')
  // Saying no to the question sends nothing, and the selection remains, so the same button can be
  // pressed again.
  await press('words.no|no')
  expect(sent).not.toHaveBeenCalled()
  await press('Optate.button')
  await press('Optate.confirm.button')
  await press('Optate.thank-you.back')
  expect(sent.mock.calls).toEqual([
    [
      'optate',
      {
        ...{ worker_id: 5, shift_alert_id: 8 },
        ...{ add_shift_ids: [1], delete_shift_ids: [], confirm_shift_ids: [] },
      },
    ],
  ])
  await waitFor(() => expect(onSuccess).toHaveBeenCalledOnce())
})

test('nobody is offered a booking of their own that can’t be made: staff book what workers ask for', async () => {
  const { unmount } = openDetails([build(1, bookable)])
  screen.getByText(/Book.unavailable/)
  expect(screen.queryByRole('button', { name: /Book\./ })).toBeNull()
  unmount()
  openDetails([build(1, bookable)], { userType: 'Staff' })
  // A function, so that the button is looked up again after each render.
  const next = () => screen.getByRole<HTMLButtonElement>('button', { name: /Book\./ })
  expect(next().disabled).toBe(true)
  fireEvent.click(screen.getByRole('checkbox'))
  expect(next().disabled).toBe(false)
})

test('whoever is refused keeps the selection, and reads why', async () => {
  answer.status = 422
  openDetails([build(1, answered), build(2)])
  // The first shift is ticked from the start because it has an answer. This ticks the second, so
  // two are ticked when the request is refused.
  fireEvent.click(screen.getAllByRole('checkbox')[1]!)
  await press('EditOptation.button')
  await press('EditOptation.confirm.button')
  await screen.findByText('Te laat')
  // `hidden` also finds checkboxes outside the accessibility tree, such as those behind an open
  // dialog.
  expect(screen.getAllByRole('checkbox', { checked: true, hidden: true })).toHaveLength(2)
  expect(sent).toHaveBeenCalledOnce()
})

// The number both chooses when the booking happens and says how many requests are expected: with 1
// it comes during the request, with 0 before the page opens.
test.each([
  ['while an answer was being taken back', 1],
  ['before it could be, which is not tried any more,', 0],
])('who was booked %s is told so', async (_, count) => {
  const optation = { id: 1, cancel_reason: '' }
  const book = () => Object.assign(optation, { cancel_reason: 'WorkerBooked' })
  // Runs inside the stubbed `fetch`, so the answer is already cancelled by the booking when the
  // response arrives, although its status is 200.
  if (count) sent.mockImplementationOnce(book)
  else book()
  openDetails([build(1, answered)], { optations: [optation] })
  fireEvent.click(screen.getByRole('checkbox'))
  await press('EditOptation.button_none')
  await press('EditOptation.confirm.button')
  await screen.findByText(/booked-meanwhile/)
  expect(screen.queryByText(/thank-you/)).toBeNull()
  expect(sent).toHaveBeenCalledTimes(count)
})

test('so is who was booked while the question was open, beside other shifts', async () => {
  const optations = [{ id: 1, cancel_reason: 'WorkerBooked' }]
  openDetails([build(1, answered), build(2, { optation: { id: 2, status: 'Active' } })], { optations })
  fireEvent.click(screen.getAllByRole('checkbox')[0]!)
  await press('EditOptation.button')
  // Shift 1 has gone, and shift 2 is still ticked and answered. A plan made from this list alone
  // would have nothing to take back, so the message has to come from what was asked before.
  act(() => page.change?.([build(2, { optation: { id: 2, status: 'Active' } })]))
  await press('EditOptation.confirm.button')
  await screen.findByText(/booked-meanwhile/)
  expect(sent).not.toHaveBeenCalled()
})

test('answers from another device are neither taken back nor given anew', async () => {
  openDetails([build(1, answered), build(2), build(3)])
  const readSelection = () =>
    screen.getAllByRole('checkbox').map((checkbox) => checkbox.getAttribute('aria-checked') === 'true')
  fireEvent.click(screen.getAllByRole('checkbox')[2]!)
  // Before this, 1 and 3 are ticked. Shift 1 then loses its answer and shift 2 gets one, so the
  // ticks follow the answers, while 3 stays ticked by hand.
  act(() => page.change?.([build(1), build(2, answered), build(3)]))
  expect(readSelection()).toEqual([false, true, true])
})

test('nobody says yes to a shift that becomes another one while the question is open', async () => {
  // Both times are part of `describeTerms`, so a shift with these fields counts as another one
  // than was agreed to.
  const late = { starts_at: '2026-03-06 14:00:00', ends_at: '2026-03-06 22:30:00' }
  openDetails([build(1), build(2, answered), build(3)])
  const [first, , third] = screen.getAllByRole('checkbox')
  fireEvent.click(first!)
  fireEvent.click(third!)
  await press('EditOptation.button')
  // Shifts 1 and 2 move to a later time while 3 stays as it was. That is enough to hold back the
  // whole answer, 3 included.
  act(() => page.change?.([build(1, late), build(2, { ...changed, ...late }), build(3)]))
  await press('EditOptation.confirm.button')
  await screen.findByText(/changed-meanwhile.title/)
  expect(sent).not.toHaveBeenCalled()
  fireEvent.click(screen.getAllByRole('button', { name: /close/ }).at(-1)!)
  // an earlier answer isn't taken back: it is to be confirmed
  await press('EditOptation.button')
  await press('EditOptation.confirm.button')
  await waitFor(() => expect(sent).toHaveBeenCalledOnce())
  // Shift 1 was ticked but not yet answered, so its tick is dropped when it changes. With 2 and 3
  // left, 3 is added and 2, which has an answer, is confirmed.
  expect(sent.mock.lastCall?.[1]).toMatchObject({
    ...{ add_shift_ids: [3], delete_shift_ids: [], confirm_shift_ids: [2] },
  })
})

test('nor right after a dip in the connection, before the change is heard of', async () => {
  openDetails([build(1)])
  fireEvent.click(screen.getByRole('checkbox'))
  let endSync = () => {}
  // Keeps the catch-up going until `endSync` is called. An answer that is confirmed in the
  // meantime has to wait for it, and is then compared with the shifts as they have become.
  void runCatchUp(() => new Promise<void>((resolve) => (endSync = resolve)))
  await press('Optate.button')
  await press('Optate.confirm.button')
  act(() => page.change?.([build(1, { starts_at: '2026-03-06 22:30:00' })]))
  endSync()
  await screen.findByText(/changed-meanwhile.title/)
  expect(sent).not.toHaveBeenCalled()
})

test.each([
  ['given anew when it had arrived before the dip', 'Optate', {}, [build(1, answered)], 'thank-you'],
  ['taken back twice', 'EditOptation', answered, [build(1)], 'thank-you'],
  ['taken for taken back when its shift has gone', 'EditOptation', answered, [], 'changed-meanwhile'],
])('nor is an answer %s', async (_, mode, before, after, told) => {
  // Stays on the page throughout, so the list isn't empty when shift 1 has gone. Its clash keeps
  // it from being chosen.
  const other = build(2, { conflictingBookedShift: build(9) })
  openDetails([build(1, before), other])
  // Ticks the shift in the first row, and unticks it in the other two, where it has an answer.
  fireEvent.click(screen.getAllByRole('checkbox')[0]!)
  let endSync = () => {}
  void runCatchUp(() => new Promise<void>((resolve) => (endSync = resolve)))
  await press(`${mode}.button`)
  await press(`${mode}.confirm.button`)
  act(() => page.change?.([...after, other]))
  endSync()
  await screen.findByText(new RegExp(`${told}.title`))
  // In the first two rows the news already brings what the worker wanted, so they are thanked
  // without a request. In the third the shift is gone, which doesn't prove that the answer was
  // taken back.
  expect(sent).not.toHaveBeenCalled()
})

test('an answer beside a booking can still be taken back', async () => {
  const clash = { conflictingBookedShift: build(9) }
  openDetails([build(1, { ...answered, ...clash }), build(2, clash)])
  const [own, other] = screen.getAllByRole<HTMLButtonElement>('checkbox')
  // A clash blocks a new answer, but not the way out of an earlier one.
  expect(other?.disabled).toBe(true)
  fireEvent.click(own!)
  await screen.findByRole('button', { name: /EditOptation.button_none/ })
})

test('a newcomer may look, and only respond where newcomers may', () => {
  const settings = (newWorkerShiftAccess: string) => ({
    flow_configuration: { settings: { newWorkerShiftAccess } },
  })
  const canRespond = (access: string, signup_state: UserSignupState) => {
    // Each page is unmounted before the next opens, because `screen` searches the whole document.
    const { unmount } = openDetails([build(1, settings(access))], { signup_state })
    const isThere = screen.queryByRole('button', { name: /Optate/ }) !== null
    unmount()
    return isThere
  }
  expect(canRespond('ReadOnly', 'PendingStaffValidation')).toBe(false)
  expect(canRespond('Full', 'PendingStaffValidation')).toBe(true)
  expect(canRespond('ReadOnly', 'Complete')).toBe(true)
})

test('staff who look for a newcomer can go back to the list', async () => {
  const onBack = vi.fn()
  openDetails([build(1)], { signup_state: 'PendingDocuments', userType: 'Staff', onBack })
  await press('back')
  expect(onBack).toHaveBeenCalled()
})

test('shifts stand by week, those of two years apart, and none can be chosen beside a booking', () => {
  const on = (date: string, fields?: object) => ({
    ...{ date, starts_at: `${date} 08:00:00`, ends_at: `${date} 12:00:00` },
    ...fields,
  })
  // the first of January 2025 was a Wednesday
  openDetails([
    build(1, on('2024-12-30')),
    build(2, on('2024-12-31', { conflictingBookedShift: build(9) })),
    build(3, on('2025-01-01')),
  ])
  const lists = screen.getAllByRole('list').map((list) => list.querySelectorAll('[role=checkbox]').length)
  // Lists without checkboxes are left out. The three days run from Monday to Wednesday of one
  // week, yet the turn of the year splits them into two and one.
  expect(lists.filter(Boolean)).toEqual([2, 1])
  expect(screen.getAllByRole<HTMLButtonElement>('checkbox').map(({ disabled }) => disabled)).toEqual([
    false,
    true,
    false,
  ])
})
