/*
 * Tests the functions behind the staff dashboard: the figures of the day, the grouped reactions
 * and the warnings about bookers, salary houses and rates. Small helpers make records with just
 * the fields that matter, cast to the full types. The first and third test share the lists of
 * shifts, optations and workers, so a change to one record can alter what both expect. Functions
 * that depend on a day get it as an argument, so no clock has to be faked.
 */
import { expect, test } from 'vitest'
import { buildSalaryHouse } from '@/domain/rates/fixtures'
import type { Client, ClientContact, Location, Optation, Worker } from '@/domain/records/people'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'
import { findLocationsWithoutBooker } from './bookableLocations'
import { findEndingSalaryHouses } from './endingSalaryHouses'
import { groupRecentOptations } from './recentOptations'
import { summarizeToday } from './todayFigures'
import { findUnpricedShifts } from './unpricedShifts'

/**
 * By default an open shift on 31 December 2026 at location 1 for role 1. It has no number of
 * workers, which counts as one place.
 */
const shift = (id: number, fields: Partial<Shift>) =>
  ({ id, status: 'Open', date: '2026-12-31', location_id: 1, role_id: 1, ...fields }) as Shift
const optation = (id: number, shift_id: number, worker_id: number, created_at: string) =>
  ({ id, shift_id, worker_id, created_at, status: 'Active' }) as Optation

const shifts = [
  shift(1, { number_of_workers: 3, created_at: '2026-12-31 07:00:00' }),
  shift(2, { date: '2027-01-01', location_id: 2 }),
  shift(3, { date: '2027-01-04', job_id: 9 }),
  shift(4, { status: 'Booked', worker_id: 5 }),
  shift(5, { status: 'Booked', worker_id: 5, location_id: 2 }),
]
/**
 * Reaction 4 is to a booked shift and 5 is cancelled, so neither counts in the tests below.
 */
const optations = [
  optation(1, 1, 5, '2026-12-30 10:00:00'),
  optation(2, 1, 6, '2026-12-31 10:00:00'),
  optation(3, 3, 5, '2026-12-31 11:00:00'),
  optation(4, 4, 5, '2026-12-31 12:00:00'),
  { ...optation(5, 1, 7, '2026-12-31 12:00:00'), status: 'Cancelled' as const },
]
const workers = [5, 6].map((id) => ({ id, created_at: '2027-01-01 08:00:00' }) as Worker)

test('the day in figures counts places, not shifts, and a week runs on over New Year', () => {
  // Shifts 1, 2 and 3 have 3 + 1 + 1 = 5 open places. 31 December 2026 is a Thursday, so its week
  // ends on Sunday 3 January: shift 2 on the 1st falls within it and shift 3 on Monday the 4th
  // does not, which makes 4. At work is worker 5 alone, with two shifts at two locations. Of the
  // reactions, 1 is from yesterday, 2 and 3 are from today.
  expect(summarizeToday({ shifts, optations, workers }, new Date('2026-12-31T09:00:00+01:00'))).toEqual({
    open: { positions: 5, locations: 2, today: 3, tomorrow: 1, thisWeek: 4 },
    atWork: { workers: 1, locations: 2, shifts: 2 },
    createdToday: 3,
    newWorkers: 2,
    reactions: { total: 3, workers: 2, shifts: 2, yesterday: 1, today: 2 },
  })
})

test('what is cancelled or booked today was not created today', () => {
  const created_at = '2026-12-31 08:00:00'
  // A booked place that was split off from a shift for several workers: a new record, but not a
  // new request.
  const splitOff = { status: 'Booked', reason_for_copy: 'MultipleWorkersRequired', created_at } as const
  const count = (...own: Shift[]) =>
    summarizeToday({ shifts: own, optations: [], workers: [] }, new Date('2026-12-31T09:00:00+01:00'))
      .createdToday
  // Created on 20 December, so neither its 2 places nor the one booked today count. With today's
  // created_at the same pair gives 2 + 1 = 3.
  const earlier = shift(1, { number_of_workers: 2, created_at: '2026-12-20 08:00:00' })
  expect(count(earlier, shift(2, splitOff))).toBe(0)
  // of the three places that were asked for, one has been booked
  expect(count({ ...earlier, created_at }, shift(2, splitOff))).toBe(3)
  // A copy made for this reason does not count either, though its created_at is today.
  expect(count(shift(2, { reason_for_copy: 'OriginalShiftWasCancelled', created_at }))).toBe(0)
})

test('reactions to open shifts stand together by place, role and job, the newest first', () => {
  const locations = [{ id: 1 }, { id: 2 }] as Location[]
  const list = (since: string) =>
    groupRecentOptations({ optations, shifts, workers, locations }, since).map((group) => [
      group.key,
      group.workers.map(({ id }) => id),
    ])
  // A key is location, role and job, with 0 for no job. 1/1/9 goes first by its reaction at 11:00,
  // against 10:00 for 1/1/0. Within the latter, worker 6 reacted a day after worker 5 and so
  // stands in front.
  expect(list('2026-12-30')).toEqual([
    ['1/1/9', [5]],
    ['1/1/0', [6, 5]],
  ])
  // Starting a day later drops reaction 1, and with it worker 5 from the second group.
  expect(list('2026-12-31')).toEqual([
    ['1/1/9', [5]],
    ['1/1/0', [6]],
  ])
})

test('a location is told where its client is to book, and nobody there may', () => {
  const bookable = [1, 2].map((location_id) =>
    shift(location_id, { location_id, flow_preset: 'ClientCanBook' }),
  )
  // The contact may edit at location 1 but only view at 2, and the shift at 3 is not one that
  // clients can book. That leaves location 2.
  const found = findLocationsWithoutBooker({
    shifts: [...bookable, shift(3, { location_id: 3, flow_preset: 'Default' })],
    clients: [{ id: 8, name: 'De Linde' } as Client],
    locations: [1, 2, 3].map((id) => ({ id, client_id: 8 }) as Location),
    clientContacts: [
      { client_id: 8, location_roles: { 1: ['Edit'], 2: ['View'] } } as unknown as ClientContact,
    ],
  })
  expect(found.map(({ client, locations }) => [client.name, locations.map(({ id }) => id)])).toEqual([
    ['De Linde', [2]],
  ])
})

test('a salary house tells in time that it ends, and goes on while shifts need it', () => {
  const house = (id: number, ...versions: object[]) =>
    buildSalaryHouse([], { id, rate_type: 'Scales', versions })
  const until = (valid_through: string) => ({ valid_through })
  // House 2 goes on the day after its first version ends, while 3 leaves January uncovered. House
  // 4 has no end at all.
  const salaryHouses = [
    house(1, until('2026-12-31')),
    house(2, until('2026-12-31'), { valid_from: '2027-01-01', valid_through: '2027-12-31' }),
    house(3, until('2026-12-31'), { valid_from: '2027-02-01' }),
    house(4, {}),
    house(5, until('2024-12-31')),
    house(6, { valid_from: '2027-01-01', valid_through: '2027-01-31' }),
    // the wages of before hold again after its year; a summer is meant to end
    house(7, { valid_from: '2026-01-01', valid_through: '2026-12-31' }, {}),
    house(8, { valid_from: '2026-07-01', valid_through: '2026-12-30' }, {}),
  ]
  // Keeps house 1 in the warnings on 2 January, when it has already ended: this shift on the 4th
  // still needs it.
  const booked = shift(1, { date: '2027-01-04', salary_house_id: 1 })
  // Being cancelled, this shift does not bring back house 5, which ended in 2024.
  const cancelled = shift(2, { date: '2027-01-04', salary_house_id: 5, status: 'Cancelled' })
  const tell = (today: string) =>
    findEndingSalaryHouses({ salaryHouses, shifts: [booked, cancelled], flowConfigurations: [] }, today).map(
      ({ house }) => house.id,
    )
  // In June the end of the year is still too far off to tell, for house 1 as for the others.
  expect(tell('2026-06-01')).toEqual([])
  expect(tell('2026-12-01')).toEqual([1, 3, 7])
  // House 6 ends on 31 January. That was 61 days ahead on 1 December, when it was not told, and is
  // 29 days ahead now. House 3 has dropped out: it has ended, and no shift asks for it.
  expect(tell('2027-01-02')).toEqual([1, 6])
})

// After the name come the sort_order and the first day of house 2, then the ids that are told.
// House 1 has sort_order 1 and ends on 31 December. The warning stays away only in the first case,
// where house 2 starts the very next day and also sorts ahead, 0 before 1.
test.each([
  ['nobody misses it', 0, '2027-01-01', []],
  ['some days are still without', 0, '2027-02-01', [1]],
  ['the old one would still go first', 2, '2027-01-01', [1]],
])("when next year's salary house follows the one that ends, %s", (_, sort_order, valid_from, told) => {
  const salaryHouses = [
    buildSalaryHouse([], { id: 1, sort_order: 1, versions: [{ valid_through: '2026-12-31' }] }),
    buildSalaryHouse([], { id: 2, sort_order, versions: [{ valid_from }] }),
  ]
  const found = findEndingSalaryHouses({ salaryHouses, shifts: [], flowConfigurations: [] }, '2026-12-01')
  expect(found.map(({ house }) => house.id)).toEqual(told)
})

test('open shifts that should have brought their rates along are named until someone fills these in', () => {
  const flow = (id: number, momentOfRateCalculation?: 'Booking' | 'ShiftCreation') =>
    ({ id, settings: momentOfRateCalculation && { momentOfRateCalculation } }) as FlowConfiguration
  // Shift 1 lacks a client rate and 2 a worker rate; 3 has both, since 0 is a rate too. Shift 4
  // lies before the given day, 5 is cancelled, and the flows of 6 and 7 do not set rates at
  // creation.
  const requests = [
    shift(1, { flow_configuration_id: 1, client_rate: null }),
    shift(2, { flow_configuration_id: 1, client_rate: 30 }),
    shift(3, { flow_configuration_id: 1, worker_rate: 0, client_rate: 30 }),
    shift(4, { flow_configuration_id: 1, date: '2026-12-30' }),
    shift(5, { flow_configuration_id: 1, status: 'Cancelled' }),
    shift(6, { flow_configuration_id: 2 }),
    shift(7, { flow_configuration_id: 3 }),
    shift(8, { flow_configuration_id: 1, role_id: 2, starts_at: '2026-12-31T07:00:00' }),
    shift(9, { flow_configuration_id: 1, labor_relation: 'SelfEmployed' }),
  ]
  const flowConfigurations = [flow(1, 'ShiftCreation'), flow(2, 'Booking'), flow(3)]
  // Shifts 8 and 9 stand apart by their role and labor relation. 8, the only one with a starts_at,
  // comes first.
  const found = findUnpricedShifts({ shifts: requests, flowConfigurations }, '2026-12-31')
  // filled in at once, so apart for each kind of work
  expect(found.map((alike) => alike.map(({ id }) => id))).toEqual([[8], [1, 2], [9]])
})
