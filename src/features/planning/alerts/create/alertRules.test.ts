/*
 * Checks the rules behind a shift alert as plain functions: which shifts workers can be called
 * for, which shifts go together, who is offered or refused as a recipient, and how the message
 * reads. Several tables start from a valid object and override only the fields that a row is
 * about, so each outcome follows from the few values in its row. Where a rule depends on the
 * present, a fixed moment is passed in, so that the day of the test run doesn't matter.
 */
import { expect, test } from 'vitest'
import type { BlockedShift, PlanningWorker } from '@/domain/planning/planningWorker'
import type { FlowConfiguration } from '@/domain/records/settings'
import { isVisibleToWorkers, needsWorkers } from '@/domain/shifts/alertableShifts'
import { findRespondedWorkers, isAlertCandidate, listUncalledWorkers } from './alertCandidateRules'
import { buildShiftAlertMessage } from './buildShiftAlertMessage'
import { findRecipientRefusal } from './manualRecipient'
import { findSelectionProblem } from './useSelectedAlertShifts'

/**
 * Written in the same form as the times of the shifts below: `openShift` ends five hours later, at
 * 17:00.
 */
const now = '2026-03-02 12:00:00'

/**
 * Passes both checks as it is, which the first row proves with no overrides. A row that expects
 * false therefore fails because of the one field it changes.
 */
const openShift = {
  status: 'Open',
  date: '2026-03-02',
  ends_at: '2026-03-02 17:00:00',
  flow_preset: 'Default',
} as const

// The row of last night keeps the end at 17:00 today and only moves the date to 1 March, so it
// shows that the date counts even while the end is still ahead. The row that is over has today’s
// date, and an end one hour before `now`.
test.each([
  ['open later today', {}, true],
  ['open to direct booking', { flow_preset: 'WorkerCanBook' }, true],
  ['booked', { status: 'Booked' }, false],
  ['over since an hour', { ends_at: '2026-03-02 11:00:00' }, false],
  ['of last night, still going on', { date: '2026-03-01' }, false],
  ['for planners only', { flow_preset: 'Planner' }, false],
] as const)('workers can be called for a shift that is %s: %o → %s', (_, fields, expected) => {
  const shift = { ...openShift, ...fields }
  // Both rules have to agree. A false outcome doesn't tell which of the two turned the shift down.
  expect(needsWorkers(shift, now) && isVisibleToWorkers(shift, '2026-03-02')).toBe(expected)
})

// Equal pairs are no problem, however often they occur. The other rows differ in one number only,
// so the table doesn't settle which problem is named when both the location and the client differ.
test.each([
  [[[1, 1]], undefined],
  [
    [
      [1, 1],
      [1, 1],
    ],
    undefined,
  ],
  [
    [
      [1, 1],
      [2, 1],
    ],
    'multiple-locations',
  ],
  [
    [
      [1, 1],
      [1, 2],
    ],
    'multiple-clients',
  ],
])('shifts at [location, client] %j: %s', (places, problem) => {
  // The defaults only satisfy the type of a destructured array; every pair in the table has both
  // numbers.
  const shifts = places.map(([location_id = 0, client_id = 0]) => ({ location_id, client_id }))
  expect(findSelectionProblem(shifts)).toBe(problem)
})

/** Can work the first of two shifts, and was never called. */
const worker = {
  id: 5,
  available_shift_ids: [1],
  unavailable_shift_ids: [],
  blocked_shifts: [],
  shift_alert_preference: { isEnabled: true, channels: ['Email'] },
} as unknown as PlanningWorker

/**
 * Gives only the time of the alert, which is all that `hasRecentShiftAlert` reads.
 */
const calledAt = (created_at: string) =>
  ({ most_recent_received_shift_alert: { created_at } }) as Partial<PlanningWorker>
const isBlocked = { shift_id: 1, reason: 'BookingElsewhere' } as const
/**
 * Covers both shifts of the test: 2 unavailable + 0 blocked equals `numberOfShifts`, so
 * `isUnavailableForAll` is true.
 */
const unavailable = { available_shift_ids: [], unavailable_shift_ids: [1, 2] }

type Surroundings = Partial<Parameters<typeof isAlertCandidate>[1]>
type Switches = Partial<Surroundings['switches']>

const byHand = { manuallyAddedWorkerIds: [5] }
/**
 * Blocks both shifts for the same reason. With fewer blocks than shifts, a worker who was added by
 * hand would stay a candidate whatever the reason.
 */
const blockedBy = (reason: BlockedShift['reason']) => ({
  blocked_shifts: [1, 2].map((shift_id) => ({ shift_id, reason })),
})

// Each row gives the fields of the worker, the switches, the surroundings and the outcome. Blocked
// and unavailable shifts add up: 1 unavailable + 1 blocked makes 2, so that worker is out, while 1
// unavailable on its own leaves a shift open. With both availability switches on, the one for only
// available workers wins, because it is tested first.
test.each<[string, Partial<PlanningWorker>, Switches, Surroundings, boolean]>([
  ['who can work', {}, {}, {}, true],
  ['outside the pool of the shifts', {}, {}, { audiencePool: { members: [] } }, false],
  ['who responded already', {}, {}, { respondedWorkerIds: new Set([5]) }, false],
  [
    'who responded already, but was added by hand',
    {},
    {},
    { respondedWorkerIds: new Set([5]), manuallyAddedWorkerIds: [5] },
    true,
  ],
  ['added by hand, then unwanted at another location', blockedBy('WorkerIsOnBlacklist'), {}, byHand, false],
  ['added by hand, then booked by a colleague', blockedBy('BookingElsewhere'), {}, byHand, false],
  ['added by hand, in concept elsewhere', blockedBy('InConceptElsewhere'), {}, byHand, true],
  ['blocked for one shift', { blocked_shifts: [isBlocked] }, {}, {}, true],
  ['blocked for all shifts', { blocked_shifts: [isBlocked, isBlocked] }, {}, {}, false],
  ['unavailable for one shift', { available_shift_ids: [], unavailable_shift_ids: [2] }, {}, {}, true],
  ['unavailable for all', unavailable, {}, {}, false],
  [
    'unavailable for the only one that isn’t blocked',
    { available_shift_ids: [], unavailable_shift_ids: [2], blocked_shifts: [isBlocked] },
    {},
    {},
    false,
  ],
  ['unavailable for all, who are wanted too', unavailable, { showUnavailableWorkers: true }, {}, true],
  [
    'unavailable for all, when only available ones are wanted',
    unavailable,
    { showUnavailableWorkers: true, showOnlyAvailableWorkers: true },
    {},
    false,
  ],
  ['called 47 hours ago', calledAt('2026-02-28 13:00:00'), {}, {}, false],
  [
    'called 47 hours ago, who are wanted too',
    calledAt('2026-02-28 13:00:00'),
    { showWorkersWithRecentShiftAlert: true },
    {},
    true,
  ],
  ['called 49 hours ago', calledAt('2026-02-28 11:00:00'), {}, {}, true],
  ['without push notifications', {}, { showOnlyPushNotifications: true }, {}, false],
])('a worker %s', (_, fields, switches, surroundings, expected) => {
  // The order of the spreads matters: `surroundings` replaces the defaults above it, and
  // `switches` comes last so that the column of the row decides, with everything else off. The
  // ages in the titles count from `now`, and the limit is 48 hours: 47 is recent, 49 is not.
  const isCandidate = isAlertCandidate({ ...worker, ...fields } as PlanningWorker, {
    numberOfShifts: 2,
    audiencePool: null,
    respondedWorkerIds: new Set(),
    manuallyAddedWorkerIds: [],
    now: new Date('2026-03-02T11:00:00Z'),
    ...surroundings,
    switches: {
      showOnlyAvailableWorkers: false,
      showUnavailableWorkers: false,
      showWorkersWithRecentShiftAlert: false,
      showOnlyPushNotifications: false,
      ...switches,
    },
  })
  expect(isCandidate).toBe(expected)
})

// The newest shift dates from 12:00. Worker 5 last responded at 10:00, so doesn't count; worker 6
// did so at 13:00 and does, despite the earlier response. Worker 7 responded late enough, but to
// shift 3, which isn't part of the alert.
test('who responded before the newest shift was made is asked again', () => {
  const shifts = [
    { id: 1, created_at: '2026-03-01 09:00:00' },
    { id: 2, created_at: '2026-03-01 12:00:00' },
  ]
  const optations = [
    { worker_id: 5, shift_id: 1, created_at: '2026-03-01 10:00:00' },
    { worker_id: 6, shift_id: 1, created_at: '2026-03-01 10:00:00' },
    { worker_id: 6, shift_id: 2, created_at: '2026-03-01 13:00:00' },
    { worker_id: 7, shift_id: 3, created_at: '2026-03-01 13:00:00' },
  ]
  expect([...findRespondedWorkers(optations, shifts)]).toEqual([6])
})

// Each of the workers 1, 2 and 3 was added when 7 was the newest alert. No alert counts as 0, and
// 0 and 7 are not above 7, so 1 and 2 remain. Alert 8 came later, which drops worker 3, and worker
// 4 was never added.
test('who was added by hand isn’t called again once a colleague has called them', () => {
  const lastCalled = (id: number, alertId?: number) =>
    ({ id, most_recent_received_shift_alert: alertId && { id: alertId } }) as PlanningWorker
  const added = new Map([1, 2, 3].map((id) => [id, 7]))
  const workers = [lastCalled(1), lastCalled(2, 7), lastCalled(3, 8), lastCalled(4)]
  expect(listUncalledWorkers(added, workers)).toEqual([1, 2])
})

/**
 * A shift from 9:00 to 17:00 on a day in March. Bookings get other ids than the shifts of the
 * alert, so they can only match by their times.
 */
const during = (id: number, day: string) => ({
  id,
  starts_at: `2026-03-${day} 09:00:00`,
  ends_at: `2026-03-${day} 17:00:00`,
})
/**
 * A pool that worker 5 is in; `places` decides which clients or locations it holds for. The cast
 * lets it pass without the other fields of a pool.
 */
const blacklist = (places: object) =>
  ({ pool_type: 'Blacklist', members: [{ worker_id: 5 }], ...places }) as never

// A booking on 3 March overlaps one of the two shifts, which leaves 4 March to call for; only
// bookings on both days refuse the worker. When a blacklist names both the client and the
// location, the client is reported.
test.each([
  ['nothing against it', {}, undefined],
  ['alerts switched off', { receivesAlerts: false }, 'DoesNotReceiveShiftAlerts'],
  ['a closed account', { user: { login_disabled: true } }, 'DoesNotReceiveShiftAlerts'],
  ['booked during one of the shifts', { bookedShifts: [{ ...during(8, '03'), worker_id: 5 }] }, undefined],
  [
    'booked during all of the shifts',
    { bookedShifts: [during(8, '03'), during(9, '04')].map((shift) => ({ ...shift, worker_id: 5 })) },
    'IsBookedForAllShifts',
  ],
  ['unwanted at the location', { pools: [blacklist({ location_ids: [1] })] }, 'BlacklistedAtLocation'],
  [
    'unwanted at the client and the location',
    { pools: [blacklist({ location_ids: [1], client_ids: [2] })] },
    'BlacklistedAtClient',
  ],
  ['unwanted elsewhere', { pools: [blacklist({ location_ids: [3] })] }, undefined],
])('adding a recipient by hand, with %s', (_, surroundings, refusal) => {
  const usual = { receivesAlerts: true, bookedShifts: [], pools: [], location: { id: 1, client_id: 2 } }
  const shifts = [during(1, '03'), during(2, '04')]
  // The fields of the row go to the worker as well as to the second argument, because `user` is
  // read from the worker and the others from the surroundings.
  const recipient = { id: 5, ...surroundings } as never
  expect(findRecipientRefusal(recipient, { ...usual, shifts, ...surroundings })).toBe(refusal)
})

const flow = (workerCanSeeClientDetails: string) =>
  ({ settings: { workerCanSeeClientDetails } }) as FlowConfiguration

/**
 * Workers may see the client by default, so a row has to override the flow to hide the name.
 */
const called = (date: string, fields: object = {}) => ({
  date,
  location_id: 1,
  location_city: 'Utrecht',
  location: { id: 1, client_id: 2, name: 'De Linde' } as never,
  flow_configuration: flow('Always'),
  ...fields,
})

// One shift with a hidden client is enough to leave out the name for all. Without a name and a
// city, the words about working go too. The number in brackets counts shifts, not dates: three
// shifts on two dates give 3.
test.each([
  [
    'one date',
    [called('2026-03-02')],
    'Ben jij beschikbaar op maandag 2 maart 2026 om te werken bij De Linde in Utrecht?',
    'Are you available on Monday 2 March 2026 to work at De Linde in Utrecht?',
  ],
  [
    'a client that workers may not know yet, though others of the shifts name it',
    [called('2026-03-02'), called('2026-03-02', { flow_configuration: flow('OnlyWhenConnected') })],
    'Ben jij beschikbaar op maandag 2 maart 2026 om te werken in Utrecht?',
    'Are you available on Monday 2 March 2026 to work in Utrecht?',
  ],
  [
    'a place without an address',
    [called('2026-03-02', { location_city: null, flow_configuration: flow('OnlyWhenConnected') })],
    'Ben jij beschikbaar op maandag 2 maart 2026?',
    'Are you available on Monday 2 March 2026?',
  ],
  [
    'three shifts on two dates at two places',
    [called('2026-03-04'), called('2026-03-02'), called('2026-03-02', { location_id: 3 })],
    'Ben jij beschikbaar tussen 2 en 4 maart 2026 (3 diensten)?',
    'Are you available between 2 and 4 March 2026 (3 shifts)?',
  ],
  [
    'the first and the last day of a month',
    [called('2027-01-01'), called('2027-01-31', { location_id: 3 })],
    'Ben jij beschikbaar tussen 1 en 31 januari 2027 (2 diensten)?',
    'Are you available between 1 and 31 January 2027 (2 shifts)?',
  ],
])('the message for %s', (_, shifts, nl, en) => {
  // those who read neither get English
  expect(buildShiftAlertMessage(shifts, ['nl', 'de'])).toEqual({ nl, de: en })
})
