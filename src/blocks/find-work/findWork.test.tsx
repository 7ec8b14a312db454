// @vitest-environment jsdom
import { act, cleanup, fireEvent, renderHook, screen, waitFor } from '@testing-library/react'
import { getDefaultStore, useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { User } from '@/core/auth/user'
import { toApiDate } from '@/core/dates/parse'
import { createBundles } from '@/core/i18n/bundles'
import { I18nContext } from '@/core/i18n/context'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { callWebWorkerFunction } from '@/core/worker/bridge'
import { type FindWorkShift, useFindWork } from '@/domain/find-work/context'
import { buildShift, worker as someWorker } from '@/domain/rates/fixtures'
import type { Worker } from '@/domain/records/people'
import { createTestStore, type TestRecords } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { useSelectionContext } from '@/ui/selection/context'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import components from '../../../locales/nl/components.json'
import { FindWorkProvider } from './FindWorkProvider'
import { GroupSelectButtons } from './GroupSelectButtons'
import { FindWorkList } from './list/FindWorkList'
import { useFindWorkGroupStatus } from './useFindWorkGroupStatus'
import { useMaxDistance } from './workerPreferences'

// Rates are requested through this bridge. The mock lets a test decide which rates come back,
// without a real web worker.
vi.mock('@/core/worker/bridge', () => ({ callWebWorkerFunction: vi.fn() }))

/**
 * Places differ in longitude only. At 52 degrees north one degree is about 68 km, so 5 and 5.5 lie
 * some 34 km apart. The longitude comes first, as in GeoJSON.
 */
const at = (longitude: number) => ({ type: 'Point' as const, coordinates: [longitude, 52] as const })
const home = { city: 'Utrecht', geo_location: at(5) }

/** Someone who can do the work of role 2. */
const worker = { ...someWorker, address: home } as unknown as Worker

/**
 * Both times fall on the same date, so this can't describe a shift that runs past midnight.
 */
const times = (date: string, from: string, until: string) => ({
  date,
  starts_at: `${date} ${from}:00`,
  ends_at: `${date} ${until}:00`,
})

/**
 * Far enough ahead for the shifts to be upcoming whenever the tests run.
 */
const day = '2099-03-06'
const morning = times(day, '08:00', '12:00')

/**
 * The given fields come last and replace the defaults. Without any, a shift is at the home of the
 * worker, in the morning, so two such builds are alike and end up in one group.
 */
const build = (id: number, fields: object = {}) => ({
  ...buildShift({ id, ...morning, client: undefined, location_city: 'Zeist' }),
  location_geo_location: at(5),
  ...fields,
})

/**
 * Closed to newcomers by default. A test that needs an open one writes its own configuration.
 */
const flow = (id: number, workerCanSeeClientDetails: string) => ({
  id,
  settings: { workerCanSeeClientDetails, newWorkerShiftAccess: 'None' },
})

/**
 * The user is the account of the worker that work is sought for, while signedIn is who uses the
 * app. They differ when staff look on behalf of a worker. The fields overwrite those of the
 * worker.
 */
function createSurroundings(records: TestRecords, user?: User, signedIn?: User, fields?: object) {
  // The named collections start empty, so that a test lists only the records it is about. What it
  // passes replaces a whole collection and isn't merged with the default.
  const allRecords = {
    ...Object.fromEntries(
      ['costComponents', 'payoutMethods', 'salaryHouses', 'shiftTypes', 'shiftTypeSets', 'tenantSettings']
        .concat('workerRateAgreements', 'relationships', 'optations', 'availabilityCalendars', 'shiftAlerts')
        .concat('workers', 'pools')
        .map((name) => [name, []]),
    ),
    flowConfigurations: [flow(1, 'Always'), flow(2, 'OnlyWhenConnected'), flow(3, 'Hidden')],
    clients: [{ id: 7, name: 'De Linde' }],
    locations: [{ id: 3, client_id: 7, name: 'Oost', geo_location: at(5) }],
    jobs: [{ id: 9, client_id: 7, location_id: 3, title: { nl: 'Kok' } }],
    ...records,
  }
  const { wrapper: Store } = createTestStore(allRecords, signedIn)
  return ({ children }: { children: ReactNode }) => (
    <Store>
      <FindWorkProvider worker={{ ...worker, user, ...fields }}>{children}</FindWorkProvider>
    </Store>
  )
}

/**
 * Each call mounts a provider with a store of its own. What is kept in localStorage does carry
 * over to a next call within the same test.
 */
const findWork = (...surroundings: Parameters<typeof createSurroundings>) =>
  renderHook(useFindWork, { wrapper: createSurroundings(...surroundings) }).result

// The chosen distance and the viewed shifts are stored per worker, and nearly all tests use worker
// 5, so leftovers would change the next test.
beforeEach(() => {
  localStorage.clear()
  vi.mocked(callWebWorkerFunction).mockResolvedValue({})
})
afterEach(cleanup)

test('a worker finds the open shifts of their roles from today on, the earliest first', () => {
  // Shift 2 counts although its minute may have passed, because only the date is compared. 3 is of
  // yesterday, 4 has another flow preset, 5 asks for another role and 6 is booked. 8 precedes 7,
  // as it starts at the same time and ends earlier.
  const shifts = [
    build(1, times(day, '09:00', '12:00')),
    build(2, times(toApiDate('Today'), '00:00', '00:01')),
    build(3, times(toApiDate('Yesterday'), '08:00', '12:00')),
    build(4, { flow_preset: 'Planner' }),
    build(5, { role_id: 8 }),
    build(6, { status: 'Booked', worker_id: 99 }),
    build(7, times(day, '08:00', '17:00')),
    build(8),
  ]
  expect(findWork({ shifts }).current.shifts.map(({ id }) => id)).toEqual([2, 8, 7, 1])
})

test('a worker can take back the answer to a shift that is offered no more, which the list leaves out', () => {
  const shifts = [
    build(1),
    build(2, { role_id: 8 }),
    build(3, { flow_preset: 'Planner' }),
    build(4, { role_id: 8 }),
  ]
  // The active answers bring back shift 2, of another role, and 3, which isn't offered. The
  // cancelled one does nothing for 4.
  const optations = [
    { id: 1, shift_id: 2, worker_id: 5, status: 'Active' },
    { id: 2, shift_id: 3, worker_id: 5, status: 'Active' },
    { id: 3, shift_id: 4, worker_id: 5, status: 'Cancelled' },
  ]
  const found = findWork({ shifts, optations }).current
  expect(found.shifts.map(({ id, isForOtherRole }) => [id, isForOtherRole])).toEqual([
    [1, false],
    [2, true],
    [3, false],
  ])
  // The groups follow the search profile and what is on offer, so both answered shifts are missing
  // here.
  expect(found.groups.flatMap(({ shifts }) => shifts.map(({ id }) => id))).toEqual([1])
})

test('who looks for work in one role can answer a call for another of theirs, the earliest shift first', () => {
  // The call covers 2 and 3, but 3 needs role 9, which this worker doesn't have. 4 is in the
  // worker's other role without being called for, so it stays out too.
  const records = {
    shifts: [
      build(1),
      build(2, { role_id: 8, ...times(day, '06:00', '08:00') }),
      build(3, { role_id: 9 }),
      build(4, { role_id: 8 }),
    ],
    shiftAlerts: [{ id: 1, shift_ids: [2, 3] }],
    shiftAlertRecipients: [{ id: 1, shift_alert_id: 1, worker_id: 5 }],
  }
  const found = findWork(records, undefined, undefined, {
    role_ids: [2, 8],
    searchProfiles: [{ role_ids: [2] }],
  }).current
  // The called shift was added after the wanted one, yet starts at 06:00, which shows that the
  // joined list is sorted again.
  expect(found.shifts.map(({ id }) => id)).toEqual([2, 1])
  expect(found.groups.flatMap(({ shifts }) => shifts.map(({ id }) => id))).toEqual([1])
})

test.each([
  ['without choosing roles', []],
  ['for a role that they have lost since', [9]],
])('who has saved preferences %s looks for work in all of theirs', (_case, wanted) => {
  // Neither an empty choice nor one with just a lost role leaves a usable role. The search then
  // falls back to 2 and 8, and 3 still stays out.
  const shifts = [build(1), build(2, { role_id: 8 }), build(3, { role_id: 9 })]
  const found = findWork({ shifts }, undefined, undefined, {
    role_ids: [2, 8],
    searchProfiles: [{ role_ids: wanted }],
  }).current
  expect(found.shifts.map(({ id }) => id)).toEqual([1, 2])
})

test('staff find for a worker what the worker is offered, or was called up for', () => {
  const staff: User = { id: 1, type: 'Staff', email: 'a@vlot.example', first_name: 'A', last_name: 'B' }
  const inPool = { audience: 'Pool', audience_pool_id: 4 }
  // The worker is in pool 5 and on the blacklist, pool 6, but not in pool 4. So for staff 2 is
  // dropped, 3 is saved by the call, 4 is open through membership, and 5 is dropped in spite of
  // its call.
  const records = {
    shifts: [
      build(1),
      build(2, inPool),
      build(3, inPool),
      build(4, { audience: 'Pool', audience_pool_id: 5 }),
      // who was called up, and then put on the blacklist
      build(5, { location_id: 30 }),
    ],
    pools: [{ id: 4 }, { id: 5 }, { id: 6, pool_type: 'Blacklist', location_ids: [30] }],
    poolMembers: [5, 6].map((pool_id) => ({ id: pool_id, pool_id, worker_id: 5 })),
    shiftAlerts: [{ id: 1, shift_ids: [3, 5] }],
    shiftAlertRecipients: [{ id: 1, shift_alert_id: 1, worker_id: 5 }],
  }
  // Leaving out signedIn gives the view of the worker, where the shifts in the store aren't
  // checked against pools again.
  const list = (signedIn?: User) => findWork(records, undefined, signedIn).current.shifts.map(({ id }) => id)
  expect(list(staff)).toEqual([1, 3, 4])
  // whose store holds no others
  expect(list()).toEqual([1, 2, 3, 4, 5])
})

// Flow 2 depends on the connection. A relationship that is merely "Introduced" doesn't count, a
// stale one does, and one of worker 6 says nothing about worker 5. Flow 3 hides the names even
// from the connected.
test.each([
  [1, [], true],
  [2, [], false],
  [2, [{ id: 1, worker_id: 5, client_id: 7, status: 'Introduced' }], false],
  [2, [{ id: 1, worker_id: 5, client_id: 7, status: 'Stale' }], true],
  [2, [{ id: 1, worker_id: 6, client_id: 7, status: 'Active' }], false],
  [3, [{ id: 1, worker_id: 5, client_id: 7, status: 'Active' }], false],
])(
  'with flow %s and relationships %j a worker knows for whom it is: %s',
  (flowId, relationships, isKnown) => {
    const shifts = [build(1, { flow_configuration_id: flowId, job_id: 9 })]
    const [group] = findWork({ shifts, relationships }).current.groups
    // The distance is known in each case: hiding the names doesn't take away the location on the
    // map that it is measured from.
    expect(group).toMatchObject({ canSeeClientAndLocationName: isKnown, distance: 0 })
    // nowhere in the record
    expect(/De Linde|Oost/.test(JSON.stringify(group))).toBe(isKnown)
    // City and coordinates are fields of the shift itself, so they remain when the location record
    // is stripped.
    expect(group?.shifts[0]).toMatchObject({ location_city: 'Zeist', location_geo_location: at(5) })
  },
)

test('like shifts make a group, which is offered when it is near and has a shift that the worker is free for', () => {
  // The booking, 6, runs from 07:00 to 12:00. It clashes with the four morning shifts, while 2
  // starts just as it ends and remains free. That keeps the group of 1 and 2, whereas 3, 4 and 5
  // are alone in their groups and drop out with them.
  const shifts = [
    build(1),
    build(2, times(day, '12:00', '16:00')),
    build(3, { job_id: 9 }),
    build(4, { location_id: 30, location_geo_location: at(5.5) }),
    build(5, { location_id: 31, location_geo_location: null }),
    build(6, { status: 'Booked', worker_id: 5, ...times(day, '07:00', '12:00') }),
  ]
  const availabilityCalendars = [
    { id: 1, worker_id: 5, availability: { [day]: ['07:00', '17:00'] }, update_log: [] },
  ]
  const { groups } = findWork({ shifts, availabilityCalendars }).current
  expect(groups.map(({ key, shifts }) => [key, shifts.map(({ id }) => id)])).toEqual([
    ['2@3(1:Default):X:X', [1, 2]],
  ])
  // the other is at the time of a booking
  expect(groups[0]?.number_of_shifts_available).toBe(1)
  // The clashing shift stays in its group and refers to the booking, so that the screen can
  // explain why it can't be chosen.
  expect(groups[0]?.shifts.map(({ conflictingBookedShift }) => conflictingBookedShift?.id)).toEqual([
    6,
    undefined,
  ])

  // Without the booking the mornings are free again, and the job and the locations show up as
  // groups of their own.
  const free = findWork({ shifts: shifts.slice(0, 5) })
  const idsOfGroups = () => free.current.groups.map(({ shifts }) => shifts[0]?.id)
  expect(idsOfGroups()).toEqual([1, 3, 4, 5])
  // Half a degree is some 34 km, so shift 4 falls outside 30. Shift 5 has no coordinates and is
  // kept, as its distance can't be judged.
  act(() => free.current.setMaxDistance(30))
  expect(idsOfGroups()).toEqual([1, 3, 5])
  // A newly mounted provider reads the distance that the previous one has stored.
  expect(findWork({ shifts }).current.maxDistance).toBe(30)
})

test('a shift tells what the worker said of it and of the day, and later what it pays', async () => {
  // Rates are keyed by shift id. The null for shift 2 must end up as no rate at all.
  vi.mocked(callWebWorkerFunction).mockResolvedValue({ 1: { baseRate: 15 }, 2: null })
  // The answer of worker 6 is ignored. For shift 1 the active answer and the cancelled one are
  // kept side by side; for shift 2, which has two cancelled ones, the one with id 5 is reported.
  const optations = [
    { id: 1, shift_id: 1, worker_id: 6, status: 'Active' },
    { id: 2, shift_id: 1, worker_id: 5, status: 'Cancelled' },
    { id: 3, shift_id: 1, worker_id: 5, status: 'Active', shift_changed_after_optation: true },
    { id: 4, shift_id: 2, worker_id: 5, status: 'Cancelled', cancel_reason: 'CancelledByPlanner' },
    { id: 5, shift_id: 2, worker_id: 5, status: 'Cancelled', cancel_reason: 'CancelledByWorker' },
  ]
  // From 07:00 to 12:00 covers shift 1 entirely and shift 2, from 11:00 to 16:00, in part. Nothing
  // is said of the next day, which makes shift 3 neither available nor unavailable.
  const availabilityCalendars = [
    { id: 1, worker_id: 5, availability: { [day]: ['07:00', '12:00'] }, update_log: [] },
  ]
  const shifts = [
    build(1),
    build(2, times(day, '11:00', '16:00')),
    build(3, times('2099-03-07', '08:00', '12:00')),
  ]
  const found = findWork({ shifts, optations, availabilityCalendars })
  expect(found.current.shifts).toMatchObject([
    { optation: { id: 3 }, cancelledOptation: { id: 2 }, isAvailable: true, isUnavailable: false },
    { optation: undefined, cancelledOptation: { id: 5 }, isAvailable: false, isPartlyAvailable: true },
    { isAvailable: false, isPartlyAvailable: false, isUnavailable: false },
  ])
  expect(found.current.groups[0]).toMatchObject({
    number_of_shifts_available: 1,
    number_of_shifts_changed_since_optation: 1,
  })
  // The shifts are there on the first render and the rates follow once the promise resolves, hence
  // the wait.
  await waitFor(() => expect(found.current.shifts[0]?.rate).toEqual({ baseRate: 15 }))
  expect(found.current.shifts[1]?.rate).toBeUndefined()
})

const newcomer: User = {
  id: 5,
  type: 'Worker',
  email: 'sam@vlot.example',
  first_name: 'Sam',
  last_name: 'Bos',
  signup_state: 'PendingStaffValidation',
}

test('who has not been approved yet waits, unless some shifts are open to newcomers', () => {
  expect(findWork({ shifts: [] }, newcomer).current.noShiftsPendingValidation).toBe(true)
  expect(findWork({ shifts: [] }).current.noShiftsPendingValidation).toBe(false)
  // Only the second configuration lets newcomers look. That is enough to end the wait, but shift 1
  // falls under the first one and remains hidden.
  const flowConfigurations = [flow(1, 'Always'), { id: 2, settings: { newWorkerShiftAccess: 'ReadOnly' } }]
  const shifts = [build(1, { flow_configuration_id: 1 }), build(2, { flow_configuration_id: 2 })]
  const { current } = findWork({ shifts, flowConfigurations, workers: [{ id: 5, user_id: 5 }] }, newcomer)
  expect(current.noShiftsPendingValidation).toBe(false)
  expect(current.shifts.map(({ id }) => id)).toEqual([2])
})

test.each([
  ['work further away', [build(1, { location_geo_location: at(6) })], '[no-shifts]'],
  ['nothing to see yet', [], '[not-validated-yet]'],
])('a newcomer with %s near home reads why', (_, shifts, text) => {
  // Sets the distance to 1 km before mounting. The shift at longitude 6 is about 68 km away, so
  // there is work, but none within reach. In the other case there are no shifts at all, and the
  // message is about the approval.
  localStorage.setItem('FindWorkProvider:max-distance:5', '1')
  const Surroundings = createSurroundings(
    { shifts, flowConfigurations: [{ id: 1, settings: { newWorkerShiftAccess: 'ReadOnly' } }] },
    newcomer,
  )
  const { container } = renderInTheme(
    <Surroundings>
      <FindWorkList selectShiftsUri={() => '/'} />
    </Surroundings>,
  )
  expect(container.textContent).toContain(text)
})

test.each([
  ['a worker', 'Worker', 'Neem contact met ons op'],
  ['staff', 'Staff', 'Sam Bos heeft nog geen rollen'],
] as const)('where roles are missing, %s can read what to do about it', (_, type, text) => {
  // Signup is complete here, so that the missing roles are the reason for an empty list and not a
  // pending approval.
  const user: User = { ...newcomer, signup_state: 'Complete' }
  const Surroundings = createSurroundings({ shifts: [] }, user, { ...user, type }, { role_ids: [] })
  const bundles = createBundles(getDefaultStore())
  const bundle = { name: 'components', nodes: components, isFetching: false }
  // Puts the real Dutch texts in place, because the wording differs by reader. Tests without them
  // see keys in brackets, such as "[no-shifts]".
  getDefaultStore().set(bundles.bundleFamily(bundle.name), bundle)
  const texts = { ...bundles, loadBundles: async () => {}, showSaveMissingNodeModal: () => {} }
  const { container } = renderInTheme(
    <I18nContext value={texts}>
      <Surroundings>
        <FindWorkList selectShiftsUri={() => '/'} />
      </Surroundings>
    </I18nContext>,
  )
  expect(container.textContent).toContain(text)
})

test('in the app for every agency, a worker of another one with the same number has a distance of their own', () => {
  // Mounts the hook anew for the given tenant, so what it returns without a choice comes from
  // storage or from the default of 30.
  const choose = (id: number, maxDistance?: number) => {
    const selected = { tenant: { id }, unsetTenant: () => {} } as unknown as SelectedTenant
    const { result } = renderHook(() => useMaxDistance(5, 30), {
      wrapper: ({ children }) => <TenantContext value={selected}>{children}</TenantContext>,
    })
    if (maxDistance) act(() => result.current.setMaxDistance(maxDistance))
    return result.current.maxDistance
  }
  // The second tenant gets the default although the worker number is the same. The last call shows
  // that its visit hasn't overwritten the 10 of the first.
  expect([choose(1, 10), choose(2), choose(1)]).toEqual([10, 30, 10])
})

test('a group is new, then called up for, seen, and responded to', () => {
  const shifts = [build(1), build(2)]
  // Each call starts from fresh records, but the viewed shifts in localStorage last through the
  // test, which the later steps build on.
  const readStatus = (records: TestRecords = {}) =>
    renderHook(
      () => {
        const { groups, registerViewedShifts } = useFindWork()
        return { ...useFindWorkGroupStatus(groups[0]!), registerViewedShifts }
      },
      { wrapper: createSurroundings({ shifts, ...records }) },
    ).result
  // Both alerts include shift 2, but only the second went to worker 5, so that is the one to be
  // found. Shift 50 doesn't exist and must do no harm.
  const shiftAlerts = [
    { id: 1, shift_ids: [2] },
    { id: 2, shift_ids: [2, 50] },
  ]
  const shiftAlertRecipients = [
    { id: 1, shift_alert_id: 1, worker_id: 6 },
    { id: 2, shift_alert_id: 2, worker_id: 5 },
  ]
  const called = { shiftAlerts, shiftAlertRecipients }

  expect(readStatus().current.status).toBe('New')
  const group = readStatus(called)
  expect(group.current).toMatchObject({ status: 'ShiftAlertReceived', shiftAlert: { id: 2 } })
  // Seeing shift 1 isn't enough, as shift 2 of the same group hasn't been seen.
  act(() => group.current.registerViewedShifts([1]))
  expect(group.current.isViewed).toBe(false)
  // Takes records and bare ids mixed. Shift 1 is registered for the second time and is still
  // stored once.
  act(() => group.current.registerViewedShifts([{ id: 2 }, 1]))
  expect(group.current.status).toBe('Viewed')
  expect(localStorage.getItem('FindWorkProvider:viewed-shifts:5')).toBe('[1,2]')
  // also the next time
  expect(readStatus(called).current.status).toBe('Viewed')
  const optations = [{ id: 1, shift_id: 2, worker_id: 5, status: 'Active' }]
  // An active answer to one shift of the group outranks both the call and the fact that it has
  // been viewed.
  expect(readStatus({ ...called, optations }).current.status).toBe('Optated')
})

/**
 * An output element has the implicit role "status", through which the test reads the selected ids.
 */
function Buttons({ shifts }: { shifts: FindWorkShift[] }) {
  const selection = useSelectionContext()!
  return (
    <>
      <GroupSelectButtons shifts={shifts} selection={selection} />
      <output>{useAtomValue(selection.selectionAtom).join()}</output>
    </>
  )
}

test('selecting a group at once passes over clashing shifts and leaves other groups alone', () => {
  // Shift 3 is available but clashes with a booking, so neither button may pick it. Shift 2 is
  // what sets "all" apart from "available".
  const group = [
    { id: 1, isAvailable: true },
    { id: 2, isAvailable: false },
    { id: 3, isAvailable: true, conflictingBookedShift: { id: 70 } },
  ] as FindWorkShift[]
  // Id 40 belongs to no shift of this group and has to survive each press.
  renderInTheme(
    <SelectionProvider initialSelection={[40]}>
      <Buttons shifts={group} />
    </SelectionProvider>,
  )
  // Clicks a button by its label and returns the selection after it. The label itself is part of
  // the test, since "all" turns into "none" once both selectable shifts are chosen.
  const press = (name: string) => {
    fireEvent.click(screen.getByRole('button', { name }))
    return screen.getByRole('status').textContent
  }
  expect(press('[all]')).toBe('40,1,2')
  // Also removes: shift 2 was selected by the press before and goes, since this button replaces
  // the choice within the group.
  expect(press('[available]')).toBe('40,1')
  expect(press('[all]')).toBe('40,1,2')
  expect(press('[none]')).toBe('40')
})
