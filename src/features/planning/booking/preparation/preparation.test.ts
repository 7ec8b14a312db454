/*
 * Tests the way from a selection of workers and shifts to cards with rates and placements, and
 * what is found when records change afterwards. The first tests run prepareBookings over the
 * fixtures and look at its cards or errors. A table then tries preparePlacements by itself, and
 * the last tests hold prepared lines against altered records. Dates and ids are chosen so that one
 * shift or placement differs in just the point that is tested.
 */
import { createStore } from 'jotai'
import { expect, test } from 'vitest'
import type { BookingSelectionEntry } from '@/core/routes/bookingSelection'
import { buildWorkerAgreement, payoutMethod, worker } from '@/domain/rates/fixtures'
import type { ClientContact } from '@/domain/records/people'
import type { Placement, PlacementType, Shift } from '@/domain/records/shifts'
import type { BookingPreparationError, PreparedShiftLine } from '../createBookings'
import { buildBookingResources, buildPlacement, buildType, shiftOn } from '../fixtures'
import { mergeErrors } from '../notices/bookingErrors'
import { findLostLines, findUnplacedLines } from '../notices/lostLines'
import { type BookingResources, prepareBookings } from './prepareBookings'
import { preparePlacements } from './preparePlacements'
import { withoutLines } from './withoutLines'

/**
 * The role is held at location 3, that of the fixtures, and the client is 7 unless another is
 * given.
 */
const contact = (user_id: number, role: 'PrimaryContact' | 'View', client_id = 7) =>
  ({ id: user_id, user_id, client_id, location_roles: { 3: [role] } }) as unknown as ClientContact

const select = (...shiftIds: number[]): BookingSelectionEntry => ({ workerId: worker.id, shiftIds })

/**
 * A list that is given replaces the one of the fixtures and isn't added to it: `{ placementTypes:
 * [] }` leaves no type at all.
 */
const prepare = (selection: BookingSelectionEntry[], lists?: Partial<BookingResources>) =>
  prepareBookings(selection, { resources: buildBookingResources(lists), defaultWorkerVatRate: 'High' })

async function prepareCards(selection: BookingSelectionEntry[], lists?: Partial<BookingResources>) {
  const result = await prepare(selection, lists)
  // Thrown with the errors in it, so that a test that expected cards shows why there are none.
  if (result.state === 'Error') throw new Error(JSON.stringify(result.errors))
  return result.bookings
}

test('a booking for each worker, location and job, with the prices of the rules', async () => {
  const other = { ...worker, id: 6 }
  // Worker 5 is selected in two entries, with worker 6 in between, to show that shifts are grouped
  // over the whole selection. Shift 1 has another job than 2 and 3 and so gets its own card. The
  // fixed rates are 10 plus the id: 15 and 16.
  const cards = await prepareCards([select(3, 1), { workerId: 6, shiftIds: [4] }, select(2)], {
    workers: [worker, other],
    workerRateAgreements: [5, 6].map((id) =>
      buildWorkerAgreement({ type: 'Fixed', fixed_rate: 10 + id }, { id, worker_id: id }),
    ),
    shifts: [1, 2, 3, 4].map((id) => shiftOn(id, `2026-03-0${id}`, id === 1 ? { job_id: 7 } : {})),
    clientContacts: [contact(21, 'PrimaryContact'), contact(22, 'View'), contact(23, 'PrimaryContact', 8)],
  })
  expect(cards.map((card) => [card.worker.id, card.shifts.map(({ shift_id }) => shift_id)])).toEqual([
    [5, [3, 2]],
    [5, [1]],
    [6, [4]],
  ])
  // Rates and contacts are kept in atoms, so they are read through a store; in a fresh one they
  // have the values they were prepared with.
  const { get } = createStore()
  expect(cards.map(({ shifts }) => shifts.map(({ atoms }) => get(atoms.worker_rate)))).toEqual([
    [15, 15],
    [15],
    [16],
  ])
  // Contact 22 has just the role 'View' and contact 23 belongs to client 8, which leaves 21.
  expect(get(cards[0]!.atoms.client_contact_user_ids)).toEqual([21])
})

test('what was not found ends the preparation; other problems are told for each shift', async () => {
  // Shift 2 exists but is booked, and is expected among those not found, together with 9. Shift 8
  // is in no list either, yet it is told under the missing worker alone.
  const shifts = [shiftOn(1, '2026-03-01'), shiftOn(2, '2026-03-02', { status: 'Booked' })]
  expect(await prepare([select(1, 2, 9), { workerId: 99, shiftIds: [8] }], { shifts })).toEqual({
    state: 'Error',
    errors: [
      { type: 'PrepareBookingsError', code: 'ShiftNotFound', shiftIds: [2, 9] },
      { type: 'PrepareBookingsError', code: 'WorkerNotFound', workerId: 99, shiftIds: [8] },
    ],
  })
  // Worker 6 gets no rate. Although there are no placement types for anyone here, the errors
  // expected for this worker are those of the rate, while worker 5 gets one error per shift for
  // the missing type.
  const unpaid = { ...worker, id: 6 }
  const lists = { workers: [worker, unpaid], placementTypes: [] }
  expect(await prepare([select(1, 2), { workerId: 6, shiftIds: [3, 4] }], lists)).toEqual({
    state: 'Error',
    errors: [
      ...[[1], [2]].map((shiftIds) => ({
        type: 'PrepareBookingsError',
        code: 'NoPlacementTypeFound',
        shiftIds,
        workerId: 5,
      })),
      ...[3, 4].map((id) => ({
        ...{ type: 'WorkerRateCalculationError', code: expect.stringMatching(/^WorkerRate:/) },
        ...{ shiftIds: [id], workerId: 6, clientId: 7 },
      })),
    ],
  })
})

/** As made by hand. */
const withRates: Partial<Placement> = {
  ...{ mode: 'Manual', location_ids: [], payout_method_id: null },
  settings: {
    rate_agreement_for_worker: { type: 'Fixed', fixed_rate: 40 },
    rate_agreement_for_client: { type: 'None' },
  },
}

test('a placement has its own rate, also for who has no other', async () => {
  // Starts on 2 March: shift 1, a day earlier, keeps the ordinary rate of 15, and shift 2 gets the
  // 40 of the placement, for the client as well as for the worker.
  const placements = [buildPlacement({ ...withRates, valid_from: '2026-03-02' })]
  const { get } = createStore()
  const ratesWith = async (lists: Partial<BookingResources>) => {
    const [card] = await prepareCards([select(1, 2)], { placements, ...lists })
    return card!.shifts.map(({ atoms }) => [get(atoms.worker_rate), get(atoms.client_rate)])
  }
  expect(await ratesWith({})).toEqual([
    [15, 15],
    [40, 40],
  ])
  // This agreement has no rate to give, so both shifts are put on 2 March, where the placement
  // holds.
  const workerRateAgreements = [buildWorkerAgreement({ type: 'Empty' })]
  expect(
    await ratesWith({ workerRateAgreements, shifts: [2, 1].map((id) => shiftOn(id, '2026-03-02')) }),
  ).toEqual([
    [40, 40],
    [40, 40],
  ])
})

test('a rate that is missing in a placement is told of that placement', async () => {
  const settings = { rate_agreement_for_worker: { type: 'ShiftTypeSet' as const } }
  // The placement starts on the day of shift 2. toMatchObject ignores further fields but not
  // further members of an array, so this also shows that shift 1 has no error.
  const placements = [buildPlacement({ ...withRates, settings, valid_from: '2026-03-02' })]
  expect(await prepare([select(1, 2)], { placements })).toMatchObject({
    errors: [{ type: 'WorkerRateCalculationError', shiftIds: [2], placementId: 50 }],
  })
})

test('a shift that no type of placement fits is not booked along with one that has a type', async () => {
  // The type takes shifts before 2 March, so it fits shift 1 and not shift 2. The one error makes
  // the whole preparation fail.
  const shift_filter = { q: [{ key: 'date', type: 'Date', operator: '<', value: '2026-03-02' } as const] }
  expect(await prepare([select(1, 2)], { placementTypes: [buildType({ shift_filter })] })).toMatchObject({
    errors: [{ code: 'NoPlacementTypeFound', shiftIds: [2], workerId: 5 }],
  })
})

test('who has no placement, and of whose type none is made, is told apart', async () => {
  // The type fits both shifts but makes no placements by itself, and there is none yet. That is
  // another code than when no type fits.
  const placementTypes = [buildType({ allow_automatic_placement: false })]
  expect(await prepare([select(1, 2)], { placementTypes })).toMatchObject({
    errors: [1, 2].map((id) => ({ code: 'NoPlacementYet', shiftIds: [id], workerId: 5 })),
  })
})

const onlyRole = (id: number) => ({
  q: [{ key: 'role_id', type: 'ModelId' as const, operator: 'IN' as const, values: [id] }],
})

/**
 * The new placement that is expected: it starts on the day of its first shift and has a key named
 * after it, such as `for-shift2`, in place of an id.
 */
const started = (first: Shift, shift_ids: number[], placement_type_id = 1) => ({
  ...{ placement_type_id, mode: 'Automatic', valid_from: first.date, client_id: 7, worker_id: 5 },
  ...{ role_id: first.role_id, payout_method_id: 1, settings: {}, key: `for-shift${first.id}`, shift_ids },
})

/**
 * The ids run against the dates, so that sorting by id instead of by date would show in the
 * outcome.
 */
const [late, early] = [shiftOn(1, '2026-03-05'), shiftOn(2, '2026-03-02')]
const otherRole = shiftOn(3, '2026-03-01', { role_id: 9 })

// The columns are the name, the existing placements, the types, the shifts as given and the
// placements expected, whose shift ids are in order of date. Where a placement ends on 4 March, it
// keeps shift 2 of 2 March, while shift 1 of 5 March starts a new one. In the case of the first
// type that fits, 2 fails on the role, 3 on the labour relation and 4 makes no placements; 5 and 6
// share sort order 3, before the 4 of type 1, and 6 wins as the one created later.
test.each<[string, Placement[], PlacementType[], Shift[], unknown[]]>([
  ['new, from the earliest shift', [], [buildType({})], [late, early], [started(early, [2, 1])]],
  ['one a role', [], [buildType({})], [early, otherRole], [started(otherRole, [3]), started(early, [2])]],
  ['one that exists', [buildPlacement({})], [buildType({})], [late, early], [{ id: 50, shift_ids: [2, 1] }]],
  [
    'one that exists until it ends',
    [buildPlacement({ valid_through: '2026-03-04' })],
    [buildType({})],
    [late, early],
    [{ id: 50, shift_ids: [2] }, started(late, [1])],
  ],
  [
    'one that begins on the day itself, sent with a time',
    [buildPlacement({ valid_from: '2026-03-05 00:00:00' })],
    [buildType({})],
    [late],
    [{ id: 50, shift_ids: [1] }],
  ],
  [
    'none of another location, payout method or type',
    [
      buildPlacement({ location_ids: [4] }),
      buildPlacement({ payout_method_id: 2 }),
      buildPlacement({ placement_type_id: 2 }),
    ],
    [buildType({})],
    [early],
    [started(early, [2])],
  ],
  [
    'one with agreed rates before others, for any location and payout method',
    [buildPlacement({}), buildPlacement({ ...withRates, id: 51, placement_type_id: 2 })],
    [buildType({}), buildType({ id: 2, sort_order: 2 })],
    [early],
    [{ id: 51, shift_ids: [2] }],
  ],
  [
    'one that exists, also when its type makes none',
    [buildPlacement({})],
    [buildType({ allow_automatic_placement: false })],
    [late, early],
    [{ id: 50, shift_ids: [2, 1] }],
  ],
  [
    'the first type that fits the shift and the labour relation',
    [],
    [
      buildType({ id: 1, sort_order: 4 }),
      buildType({ id: 2, sort_order: 1, shift_filter: onlyRole(9) }),
      buildType({ id: 3, sort_order: 2, labor_relation: 'SelfEmployed' }),
      buildType({ id: 4, sort_order: 2, allow_automatic_placement: false }),
      buildType({ id: 5, sort_order: 3, created_at: '2025-01-01' }),
      buildType({ id: 6, sort_order: 3, created_at: '2025-02-01' }),
    ],
    [early],
    [started(early, [2], 6)],
  ],
  [
    'a new one takes shifts of another type along',
    [],
    [
      buildType({ id: 1, sort_order: 2 }),
      buildType({
        id: 2,
        shift_filter: { q: [{ key: 'date', type: 'Date', operator: '<', value: '2026-03-03' }] },
      }),
    ],
    [early, late],
    [started(early, [2, 1], 2)],
  ],
])('placements: %s', (_name, placements, placementTypes, shifts, expected) => {
  // Lines as preparePlacements needs them, with the payout method and labour relation by which
  // placements and types are matched; no rates are calculated here.
  const lines = shifts.map((shift) => ({
    ...{ shift, worker, payout_method_id: payoutMethod.id, labor_relation: payoutMethod.labor_relation },
  }))
  expect(preparePlacements({ resources: { placements, placementTypes }, shifts: lines })).toEqual(expected)
})

test('what a colleague took is found, and can be left out', async () => {
  const cards = await prepareCards([select(1, 2, 3, 4)])
  const lines = cards.flatMap(({ shifts }) => shifts)
  const now = [
    shiftOn(1, '2026-03-01', { status: 'Booked', worker_id: 8 }),
    shiftOn(2, '2026-03-02'),
    shiftOn(3, '2026-03-03'),
    shiftOn(9, '2026-03-03', { status: 'Booked', worker_id: worker.id, starts_at: '2026-03-03 16:00:00' }),
    shiftOn(10, '2026-03-02', { status: 'Booked', worker_id: 8 }),
    shiftOn(4, '2026-03-04', { starts_at: '2026-03-04 12:00:00' }),
  ]
  const lost = findLostLines(lines, new Map(now.map((shift) => [shift.id, shift])))
  expect(lost.map(({ line, reason }) => [line.shift_id, reason])).toEqual([
    [1, 'ShiftIsTaken'],
    [3, 'WorkerIsBusy'],
    [4, 'ShiftIsTaken'],
  ])
  // with another type or duty the worker earns another rate than was shown
  for (const change of [
    { client_rate: 40 },
    { shift_type_id: 12 },
    { on_call_shift_type: 'SleepAtLocation' } as const,
  ]) {
    // Shift 2 was still free above, so the one changed field is what makes it lost here.
    const changed = new Map([[2, shiftOn(2, '2026-03-02', change)]])
    expect(findLostLines([lines[1]!], changed)).toMatchObject([{ reason: 'ShiftIsTaken' }])
  }
  const [left] = withoutLines(
    cards,
    lost.map(({ line }) => line),
  )
  // The placement was to start on 1 March with shift 1. With that shift left out it starts on 2
  // March, while the card keeps its key.
  expect(left).toMatchObject({
    key: cards[0]!.key,
    shifts: [{ shift_id: 2 }],
    placements: [{ valid_from: '2026-03-02', shift_ids: [2] }],
  })
  // A card that has no shifts left is dropped altogether.
  expect(withoutLines(cards, lines)).toEqual([])
})

test('shifts are found whose placement a colleague has ended or deleted', async () => {
  const placement = buildPlacement({})
  const cards = await prepareCards([select(1, 2)], { placements: [placement] })
  const listUnplaced = (...now: Placement[]) =>
    findUnplacedLines(cards, new Map(now.map((each) => [each.id, each]))).map(({ line }) => line.shift_id)
  expect(listUnplaced(placement)).toEqual([])
  // Ending on 1 March still covers shift 1 on that day; without any record, both shifts are lost.
  expect(listUnplaced({ ...placement, valid_through: '2026-03-01' })).toEqual([2])
  expect(listUnplaced()).toEqual([1, 2])
})

test('choices that rule each other out are found: the first of them stays', async () => {
  const [card] = await prepareCards([select(1, 2)])
  const [first, second] = card!.shifts as [PreparedShiftLine, PreparedShiftLine]
  const { starts_at, ends_at } = first.shift
  // Shift 2 is moved to the hours of shift 1, so one worker can't do both.
  const atOnce = { ...second, shift: { ...second.shift, starts_at, ends_at } }
  // The first line takes the one place of shift 1, so worker 8 finds it full. The third is of the
  // first worker again, who is busy by then with the line that was kept.
  const lines = [first, { ...first, worker: { ...worker, id: 8 } }, atOnce]
  const lost = findLostLines(lines, new Map([first, atOnce].map(({ shift }) => [shift.id, shift])))
  expect(lost.map(({ line, reason }) => [line.shift_id, reason])).toEqual([
    [1, 'ShiftIsFull'],
    [2, 'WorkerIsBusy'],
  ])
})

test('a booking of which no answer came is recognised, also where a shift has places left', async () => {
  const [card] = await prepareCards([select(1, 2)])
  const own = { status: 'Booked', worker_id: worker.id, booking_id: 70 } as const
  // Shift 1 is booked under its own id. For shift 2, which is still open, the booking is on shift
  // 9, with the same times, location and role, so it is recognised as the same work.
  const now = [shiftOn(1, '2026-03-01', own), shiftOn(2, '2026-03-02'), shiftOn(9, '2026-03-02', own)]
  expect(findLostLines(card!.shifts, new Map(now.map((shift) => [shift.id, shift])))).toMatchObject([
    { reason: 'IsBooked', bookingId: 70 },
    { reason: 'IsBooked', bookingId: 70 },
  ])
})

test('the same problem of a worker is told once, for all its shifts', () => {
  const error = (code: string, shiftIds?: number[]): BookingPreparationError => ({
    ...{ type: 'WorkerRateCalculationError', code, workerId: 5, clientId: 7, shiftIds },
  })
  // Both errors with code A become one, in the place of the first, with shifts 1, 2 and 3. B has
  // no shifts, and gets no empty list.
  expect(mergeErrors([error('A', [1]), error('B'), error('A', [2, 3])])).toEqual([
    error('A', [1, 2, 3]),
    error('B'),
  ])
})
