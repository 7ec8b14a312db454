/*
 * Runs getPlanningWorkers on a small store with one worker and three shifts, and checks what it
 * tells of her: blocked shifts and why, availability, responses, categories and a score. The
 * search helper fills in a whole store, and the builders below it each return just the resource
 * that a row changes, so that they can be spread together. Later tests add workers to check who is
 * a candidate and in what order. The last one tests isShiftWithinAvailability by itself, without a
 * search.
 */
import { expect, test } from 'vitest'
import { setTimeOfDay } from '@/core/dates/parse'
import { buildShift, worker } from '@/domain/rates/fixtures'
import type { Optation, Relationship } from '@/domain/records/people'
import type { AvailabilityCalendar, Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'
import { isShiftWithinAvailability } from './availability'
import { getPlanningWorkers } from './candidates'
import { PlanningWorkerCategory, type PlanningWorkerFacts } from './planningWorker'
import type { Candidate, PlanningSearch } from './search'

const at = (id: number, date: string, fields: Partial<Shift> = {}): Shift =>
  buildShift({ id, date, starts_at: `${date} 09:00:00`, ends_at: `${date} 17:00:00`, ...fields })

/** On Monday, Tuesday and Wednesday, at location 3 of client 7, for role 2. */
const shifts = [at(1, '2026-03-09'), at(2, '2026-03-10'), at(3, '2026-03-11')]

const anna: Candidate = { ...worker, user: { email: 'anna@vlot.example', signup_state: 'Complete' } }

type Resources = PlanningSearch['resources']

/**
 * A resource that is passed replaces the whole default list rather than adding to it. The shifts
 * searched for and those in the store are set apart: options replace the first, resources the
 * second, so a row can add a booking without asking for candidates for it.
 */
const search = (resources: Partial<Resources> = {}, options: Partial<PlanningSearch> = {}) =>
  getPlanningWorkers({
    shifts,
    tenantMatchingSettings: { receive_shift_alerts: true },
    resources: {
      workers: [anna],
      availabilityCalendars: [],
      optations: [],
      locations: [{ id: 3, geo_location: { type: 'Point', coordinates: [5.12, 52.09] } }],
      shifts,
      shiftAlerts: [],
      pools: [],
      relationships: [],
      messageConfigurations: [
        {
          id: 1,
          triggered_by_event: 'Planning\\ShiftAlertRecipientCreated',
          channels: ['Email'],
          always_use_channels: [],
          hide_from_inbox: false,
        },
      ],
      ...resources,
    },
    ...options,
  })

const calendar = (availability: AvailabilityCalendar['availability']): Partial<Resources> => ({
  availabilityCalendars: [{ id: 1, worker_id: anna.id, availability, update_log: [] }],
})
/**
 * The shift's id also serves as the day of updated_at, which works for ids of one digit:
 * optation(1) is of 2026-03-01, the last_optation_at expected below.
 */
const optation = (shift_id: number, fields: Partial<Optation> = {}): Optation => ({
  id: shift_id,
  shift_id,
  worker_id: anna.id,
  status: 'Active',
  updated_at: `2026-03-0${shift_id} 10:00:00`,
  ...fields,
})
/**
 * Members come after the fields, so anna is in the pool whatever a row sets.
 */
const pool = (fields: Partial<Pool>): Partial<Resources> => ({
  pools: [{ id: 1, pool_type: 'Favorites', ...fields, members: [{ worker_id: anna.id }] }],
})
/**
 * The rows that use this make it Active and give a next booked date, which yields both a
 * RecentlyWorked and a Booked category; location_id decides whether these are of the location or
 * of the client.
 */
const relationship = (fields: Partial<Relationship>): Partial<Resources> => ({
  relationships: [
    {
      id: 1,
      worker_id: anna.id,
      client_id: 7,
      location_id: 3,
      status: 'Stale',
      number_of_worked_shifts: 4,
      number_of_worked_hours: 32,
      number_of_booked_shifts: 0,
      number_of_active_manual_placements: 0,
      ...fields,
    },
  ],
})
const workerWith = (fields: Partial<Candidate>): Partial<Resources> => ({ workers: [{ ...anna, ...fields }] })
/**
 * Shift 9 has the date and hours of shift 2, so it can clash with that one alone. The three shifts
 * searched for stay in the store beside it.
 */
const elsewhere = (fields: Partial<Shift>): Partial<Resources> => ({
  shifts: [...shifts, at(9, '2026-03-10', { location_id: 4, ...fields })],
})
const blocked = (reason: string, ids = [1, 2, 3]) => ids.map((shift_id) => ({ shift_id, reason }))

// A shift has one reason at most: the blacklisted worker's account is closed too, but just the
// blacklist is told. In the row with a response, 08:00 to 00:00 holds the whole of shift 2, as
// midnight ends the day there, while 12:00 to 20:00 covers only part of shift 3, whose cancelled
// response doesn't count. With two days off and a booking, Tuesday's hours would fit, but the
// blocked shift is in none of the availability lists; three unusable shifts make -3.
test.each<[about: string, resources: Partial<Resources>, facts: Partial<PlanningWorkerFacts>]>([
  ['nothing known', {}, { availability_score: 0, categories: ['AllWithRole'], blocked_shifts: [] }],
  [
    'a blacklist goes before all else',
    {
      ...pool({ pool_type: 'Blacklist', client_ids: [7] }),
      ...workerWith({ user: { login_disabled: true } }),
    },
    { blocked_shifts: blocked('WorkerIsOnBlacklist') as never, availability_score: -3 },
  ],
  ['a blacklist of others', pool({ pool_type: 'Blacklist', client_ids: [8] }), { blocked_shifts: [] }],
  [
    'an account that is closed',
    workerWith({ user: { login_disabled: true } }),
    { blocked_shifts: blocked('WorkerAccountIsNotActive') as never },
  ],
  [
    'booked elsewhere',
    elsewhere({ status: 'Declared', worker_id: anna.id }),
    {
      blocked_shifts: [{ shift_id: 2, reason: 'BookingElsewhere', other_shift_id: 9 }],
      availability_score: -1,
    },
  ],
  [
    'booked at the same place',
    elsewhere({ status: 'Booked', worker_id: anna.id, location_id: 3 }),
    { blocked_shifts: [{ shift_id: 2, reason: 'AlreadyBookedAtSameLocation', other_shift_id: 9 }] },
  ],
  [
    'in concept elsewhere',
    elsewhere({ worker_ids_in_concept: [anna.id] }),
    { blocked_shifts: [{ shift_id: 2, reason: 'InConceptElsewhere', other_shift_id: 9 }] },
  ],
  [
    'in concept on a shift that was cancelled',
    elsewhere({ status: 'Cancelled', worker_ids_in_concept: [anna.id] }),
    { blocked_shifts: [] },
  ],
  [
    'responded to one of the two shifts that suit',
    {
      ...calendar({
        '2026-03-09': ['09:00', '17:00'],
        '2026-03-10': ['08:00', '00:00'],
        '2026-03-11': ['12:00', '20:00'],
      }),
      optations: [optation(1), optation(3, { status: 'Cancelled' })],
    },
    {
      optated_shift_ids: [1],
      available_shift_ids: [2],
      partly_available_shift_ids: [3],
      unavailable_shift_ids: [],
      last_optation_at: '2026-03-01 10:00:00',
      availability_score: 2,
      categories: ['Optated', 'Available', 'AllWithRole'],
    },
  ],
  [
    'two days off and a booking',
    {
      ...calendar({
        '2026-03-09': false,
        '2026-03-10': ['09:00', '17:00'],
        '2026-03-11': ['18:00', '22:00'],
      }),
      ...elsewhere({ status: 'Booked', worker_id: anna.id }),
    },
    {
      available_shift_ids: [],
      partly_available_shift_ids: [],
      unavailable_shift_ids: [1, 3],
      availability_score: -3,
    },
  ],
  [
    'a favourite of the location',
    pool({ location_ids: [3], client_ids: [7] }),
    { categories: ['FavoriteForLocation', 'AllWithRole'] },
  ],
  [
    'a favourite of the client',
    pool({ client_ids: [7] }),
    { categories: ['FavoriteForClient', 'AllWithRole'] },
  ],
  ['a pool of workers', pool({ pool_type: 'Workers' }), { worker_pools: [{ id: 1, pool_type: 'Workers' }] }],
  [
    'works at the location',
    relationship({ status: 'Active', next_booked_shift_date: '2026-03-20' }),
    { categories: ['RecentlyWorkedAtLocation', 'BookedAtLocation', 'AllWithRole'], client_relations: [] },
  ],
  [
    'works at another location of the client',
    relationship({ status: 'Active', next_booked_shift_date: '2026-03-20', location_id: 4 }),
    { categories: ['RecentlyWorkedAtClient', 'BookedAtClient', 'AllWithRole'], location_relations: [] },
  ],
  [
    'lives some way off',
    workerWith({
      geo_location: { type: 'Point', coordinates: [4.9, 52.37] },
      relationships: [{ number_of_worked_shifts: 4 }, { number_of_worked_shifts: 2 }],
    }),
    { distance_to_location: expect.closeTo(34.5, 0), number_of_worked_shifts_for_tenant: 6 },
  ],
  [
    'got two alerts',
    {
      shiftAlerts: ['2026-03-02', '2026-03-04', '2026-03-03'].map((date, index) => ({
        id: index,
        message: {},
        shift_ids: [2],
        created_at: `${date} 10:00:00`,
        recipients: index === 1 ? [] : [{ worker_id: anna.id }],
      })),
    },
    {
      most_recent_received_shift_alert: {
        id: 2,
        message: {},
        shift_ids: [2],
        created_at: '2026-03-03 10:00:00',
      },
    },
  ],
])('%s', (_, resources, facts) => {
  // Objects may have more fields than a row names, but arrays must have the same length: an empty
  // blocked_shifts really means none, and anna must be the one worker found.
  expect(search(resources)).toMatchObject([{ id: anna.id, ...facts }])
})

/**
 * Only 6 has the role of the shifts. 7 and 8 get in by a pool or by being in concept, and 8
 * refuses alerts in its own search profile, which goes before the tenant's setting.
 */
const others: Candidate[] = [
  { id: 6, role_ids: [2] },
  { id: 7, role_ids: [9] },
  { id: 8, role_ids: [9], searchProfiles: [{ receive_shift_alerts: false }] },
]

// A pool takes the place of the choice by role: 8 stays without the role, and 99 drops out because
// the store has no such worker. In the row with workers in concept, 5 is back although omitted and
// 7 although it lacks the role; both follow 6, but not in the order of worker_ids_in_concept.
test.each<[about: string, options: Partial<PlanningSearch>, ids: number[]]>([
  ['those with the role', {}, [5, 6]],
  [
    'members of a pool, in its order',
    { pool: { members: [8, 99, 5].map((worker_id) => ({ worker_id })) } },
    [8, 5],
  ],
  ['without some', { omitWorkerIds: [5] }, [6]],
  [
    'those in concept come last, whatever their role or omission',
    { omitWorkerIds: [5], shifts: [at(1, '2026-03-09', { worker_ids_in_concept: [7, 5] })] },
    [6, 5, 7],
  ],
  [
    'only those who get alerts',
    {
      onlyWorkersThatReceiveShiftAlerts: true,
      pool: { members: [8, 5].map((worker_id) => ({ worker_id })) },
    },
    [5],
  ],
])('candidates are %s', (_, options, ids) => {
  expect(search({ workers: [anna, ...others] }, options).map(({ id }) => id)).toEqual(ids)
})

test('a worker without the role can be planned on none of the shifts, which costs no points', () => {
  // The pool is needed to get worker 7 at all, since a search by role would leave it out. Three
  // shifts blocked by a blacklist give -3, but the same three blocked for the role leave the score
  // at 0.
  const [found] = search({ workers: others }, { pool: { members: [{ worker_id: 7 }] } })
  expect(found).toMatchObject({ blocked_shifts: blocked('WorkerDoesNotHaveRole'), availability_score: 0 })
})

test('shifts at two places give no distance, and categories can be left out', () => {
  // The fourth shift is at location 4 and the others at 3, so there is no single place to measure
  // from, though anna's own position is known.
  const [found] = search(
    {
      ...workerWith({ geo_location: { type: 'Point', coordinates: [4.9, 52.37] } }),
      ...calendar({ '2026-03-09': ['08:00', '18:00'] }),
    },
    { shifts: [...shifts, at(4, '2026-03-12', { location_id: 4 })], omitCategories: ['Available'] },
  )
  // Leaving out a category hides just the category: shift 1 still counts as available, since 08:00
  // to 18:00 holds its hours.
  expect(found).toMatchObject({
    distance_to_location: undefined,
    available_shift_ids: [1],
    categories: ['AllWithRole'],
  })
  // The omission is for one search; the shared list of categories must keep its key.
  expect(PlanningWorkerCategory.keys).toContain('Available')
})

test('a shift without times fails the search', () => {
  // The cast is there because the type demands a start. A shift that can't be placed in time has
  // to throw, not pass as one without clashes.
  expect(() => search({}, { shifts: [{ ...shifts[0]!, starts_at: undefined as never }] })).toThrow()
})

// Hours that are just as long as the shift are enough, so 09:00 to 17:00 is a full fit; 12:00 to
// 23:00 overlaps but starts too late. PartlyAvailable and NotUnavailable differ only on the
// unknown day, where nothing was said: the first needs given hours, the second just no refusal.
test.each([
  ['FullyAvailable', [false, false, true, false]],
  ['PartlyAvailable', [false, false, true, true]],
  ['Unavailable', [false, true, false, false]],
  ['NotUnavailable', [true, false, true, true]],
] as const)('a shift is %s on a day unknown, off, wide enough and too short: %j', (method, expected) => {
  const day = (start: string, end: string) => ({
    type: 'Available' as const,
    start: setTimeOfDay('2026-03-09', start),
    end: setTimeOfDay('2026-03-09', end),
    endIsNextDay: false,
  })
  const shift = { date: '2026-03-09', starts_at: '2026-03-09 09:00:00', ends_at: '2026-03-09 17:00:00' }
  const days = [undefined, { type: 'Unavailable' as const }, day('09:00', '17:00'), day('12:00', '23:00')]
  // An unknown day is left out of the record, so that looking up the shift's date finds nothing.
  expect(
    days.map((each) =>
      isShiftWithinAvailability({ shift, availability: each ? { '2026-03-09': each } : {}, method }),
    ),
  ).toEqual(expected)
})
