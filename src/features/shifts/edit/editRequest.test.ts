/*
 * Checks how stored shifts become an edit request and a week schedule: which attributes they
 * share, what the rows contain, which changes count, and how usual times are derived. The cases
 * build shifts with one helper and vary only the fields that matter. Expected objects are mostly
 * partial, so fields that aren't named are not checked.
 */
import { expect, test } from 'vitest'
import type { Shift } from '@/domain/records/shifts'
import { defaultShiftDaysTemplate } from '../form/shiftDays'
import { fillSchedule, readSchedule } from '../form/usualTimes'
import {
  buildEditRequest,
  countChangedShifts,
  findCommonAttributes,
  withoutOldInvoiceMethod,
} from './editRequest'
import { weekScheduleFromShifts } from './weekScheduleFromShifts'

/**
 * The times follow the date, from 09:00 to 17:00 unless `fields`, which is spread last, says
 * otherwise.
 */
const shift = (id: number, date: string, fields: Partial<Shift> = {}): Shift => ({
  id,
  date,
  starts_at: `${date} 09:00:00`,
  ends_at: `${date} 17:00:00`,
  hours_breaktime: 0.5,
  status: 'Open',
  client_id: 1,
  location_id: 2,
  role_id: 3,
  flow_configuration_id: 4,
  flow_preset: 'Default',
  audience: 'Everyone',
  labor_relation: 'Salaried',
  shift_was_modified_by_declaration: false,
  ...fields,
})

const monday = '2026-10-26'
const tuesday = '2026-10-27'

// A job that is null is the same as none, and a pool id means nothing while the audience is
// everyone. Undefined means that the shifts have too little in common to be edited together.
test.each<[other: Partial<Shift>, expected: object | undefined]>([
  [{ job_id: null }, { location_id: 2, link_to_job: 'None', labor_relation: 'Salaried' }],
  [{ audience_pool_id: 7 }, { audience: 'Everyone' }],
  [{ audience: 'Pool', audience_pool_id: 7 }, undefined],
  [{ status: 'Booked' }, undefined],
  [{ role_id: 5 }, undefined],
  [{ job_id: 8 }, undefined],
])('open shifts that are alike have attributes in common: %j', (other, expected) => {
  const common = findCommonAttributes([shift(1, monday), shift(2, tuesday, other)])
  expect(common).toEqual(expected && expect.objectContaining(expected))
})

test('shifts with different labour relations keep their own', () => {
  const shifts = [
    shift(1, monday, { job_id: 8 }),
    shift(2, tuesday, { job_id: 8, labor_relation: 'SelfEmployed' }),
  ]
  const common = findCommonAttributes(shifts)
  expect(common).toMatchObject({ job_id: 8, link_to_job: 'Existing' })
  // The key itself must be missing: a null would count as a choice and overwrite the relation of
  // each shift.
  expect(common).not.toHaveProperty('labor_relation')
})

test.each([
  [{ audience: 'Pool', audience_pool_id: 7 } as const, 6],
  [{ location_id: 9 }, null],
  [{ role_id: 9 }, null],
])('shifts with %j are invoiced by method %j', (change, invoice_method_id) => {
  // The shift starts with method 6. Another audience keeps it, while another location or role
  // resets it to null.
  const { common_attributes: common, shifts } = buildEditRequest([shift(1, monday, { invoice_method_id: 6 })])
  expect(withoutOldInvoiceMethod(shifts, common, { ...common!, ...change })).toMatchObject([
    { invoice_method_id },
  ])
})

test('the form starts from the times on the clock', () => {
  // the night on which summer time ends
  const night = { starts_at: '2026-10-24 22:00:00', ends_at: '2026-10-25 06:00:00', hours_breaktime: 0.75 }
  // This night lasts nine hours by elapsed time, from 22:00 to 06:00 with one hour repeated. The
  // form has to show the clock times, so nothing may be derived from the duration.
  const [day] = buildEditRequest([
    shift(1, '2026-10-24', { ...night, on_call_starts_at: '2026-10-25 01:00:00' }),
  ]).shifts
  expect(day).toMatchObject({
    ...{ start_time: '22:00', end_time: '06:00', minutes_breaktime: 45, number_of_workers: 1 },
    ...{ on_call_start_time: '01:00', on_call_end_time: null },
  })
  expect(day).not.toHaveProperty('date')
})

test('a save counts the shifts that it changes', () => {
  const before = buildEditRequest([shift(1, monday), shift(2, tuesday)])
  const [first, second] = before.shifts
  const common = before.common_attributes!
  const count = (changes: object) => countChangedShifts(before, { ...before, ...changes })
  // An empty comment equals a missing one, so typing and clearing it is no change.
  expect(count({ shifts: [{ ...first, comments: '' }, second] })).toBe(0)
  expect(count({ shifts: [first, { ...second, end_time: '18:00' }] })).toBe(1)
  // A rate of 0 is a value and differs from a missing one.
  expect(count({ shifts: [first, { ...second, worker_rate: 0 }] })).toBe(1)
  // A changed common attribute concerns all the shifts, so both count although their rows are the
  // same.
  const moved = { common_attributes: { ...common, role_id: 9 } }
  expect(count(moved)).toBe(2)
  // Without common attributes to begin with there is nothing to compare the new ones with, and
  // equal rows leave the count at 0.
  expect(countChangedShifts({ shifts: before.shifts }, { ...before, ...moved })).toBe(0)
})

test('the usual times of shifts are the same for all days, or go by weekday', () => {
  expect(weekScheduleFromShifts([])).toBe(defaultShiftDaysTemplate)
  const nine = { start_time: '09:00', end_time: '17:00', minutes_breaktime: 30 }
  // Arrays must match in length, so this also checks that two equal days are merged into one.
  expect(weekScheduleFromShifts([shift(1, monday), shift(2, tuesday)])).toMatchObject({
    same_for_all_days: true,
    days: [nine],
  })
  const later = { starts_at: `${tuesday} 10:00:00`, ends_at: `${tuesday} 18:00:00` }
  expect(weekScheduleFromShifts([shift(1, monday), shift(2, tuesday, later)])).toMatchObject({
    same_for_all_days: false,
    days: [
      { ...nine, day_of_week: 1 },
      { start_time: '10:00', end_time: '18:00', day_of_week: 2 },
    ],
  })
})

test('what differs between the shifts of a day is left open, and is still there for days to come', () => {
  const late = { starts_at: `${monday} 15:00:00`, ends_at: `${monday} 23:00:00`, shift_type_id: 2 }
  // Both Monday shifts have a break of 30 minutes, but they differ in times and type. The break is
  // therefore shown, and the rest is undefined.
  const shifts = [shift(1, monday), shift(2, monday, late), shift(3, tuesday, { number_of_workers: 4 })]
  const usual = weekScheduleFromShifts(shifts)
  const rows = buildEditRequest(shifts).shifts.map((row, index) => ({ ...row, date: shifts[index]!.date }))
  const shown = readSchedule(usual, rows)
  const nine = { start_time: '09:00', end_time: '17:00' }
  expect(shown.days).toMatchObject([
    { minutes_breaktime: 30, start_time: undefined, end_time: undefined, shift_type_id: undefined },
    { ...nine, number_of_workers: 4 },
  ])
  // A field that was emptied is null, where one that was left open is undefined. Both must be
  // filled from the usual schedule.
  const emptied = { ...shown, days: [{ ...shown.days[0]!, start_time: null, number_of_workers: null }] }
  for (const schedule of [shown, emptied]) {
    // Monday falls back to 09:00 to 17:00 with one worker, the values of its first shift, not to
    // the 15:00 of the later one.
    expect(fillSchedule(schedule, usual).days[0]).toMatchObject({ ...nine, number_of_workers: 1 })
  }
})
