/*
 * Tests the plain functions behind the shift form, without rendering: repeated dates, hours of a
 * row, what a week schedule brings to a row, and the shift that a row stands for. The cases around
 * 29 March and 25 October 2026 need a time zone where the clock changes in those nights.
 */
import { expect, test } from 'vitest'
import { buildShift } from '@/domain/rates/fixtures'
import type { Location } from '@/domain/records/people'
import type { ShiftTypeSet } from '@/domain/records/rates'
import type { FlowConfiguration, Role } from '@/domain/records/settings'
import { noOnCallDuty } from './offeredChoices'
import { type RepeatSettings, repeatDates } from './repeatDates'
import { getRowHours } from './rowHours'
import { listScheduledFields, type ScheduledRow } from './shiftDays'
import { buildShiftOfRow } from './shiftOfRow'

const after = (until_occurrences: number): Partial<RepeatSettings> => ({
  until_type: 'Occurences',
  until_occurrences,
})
const until = (until_date: string): Partial<RepeatSettings> => ({ until_type: 'Date', until_date })

// The last date itself still counts: a week after 8 July is the 15th, which is in with an end on
// the 15th and out with one on the 14th.
test.each([
  ['2024-07-01', 2, after(3), ['2024-07-03', '2024-07-05', '2024-07-07']],
  ['2024-07-01', 7, until('2024-07-15'), ['2024-07-08', '2024-07-15']],
  ['2024-07-01', 7, until('2024-07-14'), ['2024-07-08']],
  ['2024-07-01', 2, until('2024-07-02'), []],
  // the clock goes forward, and back
  ['2026-03-28', 1, after(2), ['2026-03-29', '2026-03-30']],
  ['2026-10-24', 1, until('2026-10-26'), ['2026-10-25', '2026-10-26']],
] as const)('a shift of %s comes again every %i days', (date, period_value, end, expected) => {
  // The case's own end comes last and replaces the defaults.
  const settings = { period_type: 'Day', period_value, until_date: '', until_occurrences: 1, ...end }
  expect(repeatDates(date, settings as RepeatSettings)).toEqual(expected)
})

// The break is added to the start before the end is placed. From 22:00 with 30 minutes that is
// 22:30, so 7.5 hours until 06:00. From 08:00 it is 08:30, and as 08:20 comes before that, the end
// moves a day: 23 hours and 50 minutes.
test.each([
  ['22:00', '06:00', 30, 7.5],
  ['08:00', '08:00', 0, 24],
  // it can't end within its break
  ['08:00', '08:20', 30, 23 + 50 / 60],
  ['08:00', undefined, 0, 0],
])('a row from %s to %s with %i minutes of break', (start_time, end_time, minutes_breaktime, hours) => {
  expect(getRowHours('2026-03-03', { start_time, end_time, minutes_breaktime })).toBeCloseTo(hours)
})

// By the clock it is 8 hours from 22:00 to 06:00, but one is skipped that night. The end moves by
// a calendar day and so stays at 06:00.
test('a night is an hour shorter when the clock goes forward', () => {
  expect(getRowHours('2026-03-28', { start_time: '22:00', end_time: '06:00' })).toBe(7)
})

// No shown schedule is passed, so a break of 0 counts as no value, like the duty of null.
test('a schedule leaves alone what it has no value for', () => {
  const day = { day_of_week: 2, start_time: '09:00', minutes_breaktime: 0, number_of_workers: 2 }
  const schedule = { same_for_all_days: false, days: [{ ...day, on_call_shift_type: null }] }
  expect(Object.fromEntries(listScheduledFields(schedule, { date: '2026-03-03' }))).toEqual({
    start_time: '09:00',
    number_of_workers: 2,
  })
  // 4 March is a Wednesday, and the schedule only has day 2, the Tuesday.
  expect(listScheduledFields(schedule, { date: '2026-03-04' })).toEqual([])
})

// With a shown schedule a 0 does count, provided it differs: here the break went from 30 to 0. The
// equal start and end are left out.
test('of a schedule that was shown only the changes reach a row, which may have other times by now', () => {
  const day = { day_of_week: 2, start_time: '09:00', end_time: '17:00', minutes_breaktime: 30 }
  const shown = { same_for_all_days: true, days: [{ ...day, number_of_workers: 1 }] }
  const chosen = { same_for_all_days: true, days: [{ ...shown.days[0]!, minutes_breaktime: 0 }] }
  expect(listScheduledFields(chosen, { date: '2026-03-03' }, shown)).toEqual([['minutes_breaktime', 0]])
})

const lateType = { id: 5, code: 'L', shift_attributes: {} }
const sleepType = { id: 6, code: 'S', shift_attributes: { on_call_shift_type: 'SleepAtLocation' } }
const careSet = {
  id: 1,
  title: 'Zorg',
  sort_order: 1,
  shift_types: [lateType, sleepType],
} as unknown as ShiftTypeSet
/**
 * Type 5 is offered and type 6 is not, because its sleep duty isn't among the allowed ones.
 */
const care = { shiftTypeSet: careSet, allowedOnCallShiftTypes: ['StandByAtHome' as const] }
const standby = { on_call_shift_type: 'StandByAtHome', on_call_start_time: '18:00' } as const

// Expected is what comes on top of the start time, which every case gets.
test.each<[name: string, day: object, row: Omit<ScheduledRow, 'date'>, expected: object]>([
  [
    'clears the break and the duty',
    { shift_type_id: 5 },
    care,
    { shift_type_id: 5, minutes_breaktime: 0, ...noOnCallDuty },
  ],
  [
    'brings its duty, with the times of the shift',
    { shift_type_id: 5, on_call_shift_type: 'StandByAtHome', on_call_start_time: null },
    care,
    { ...noOnCallDuty, shift_type_id: 5, minutes_breaktime: 0, on_call_shift_type: 'StandByAtHome' },
  ],
  ['stays away from rows that lack it', { shift_type_id: 5, ...standby }, {}, {}],
  ['stays away from rows whose flow lacks its duty', { shift_type_id: 6 }, care, {}],
  ['that a row has leaves its duty', { shift_type_id: 5 }, { ...care, shift_type_id: 5 }, {}],
])('a type of shift for all rows %s', (_, day, row, expected) => {
  // The rows are booked, so the 3 workers never show up. The break of 0 only comes along with a
  // new type of shift.
  const times = { start_time: '15:00', minutes_breaktime: 0, number_of_workers: 3 }
  const schedule = { same_for_all_days: true, days: [{ day_of_week: 1, ...times, ...day }] }
  const fields = listScheduledFields(schedule, { date: '2026-03-03', isBooked: true, ...row })
  expect(Object.fromEntries(fields)).toEqual({ start_time: '15:00', ...expected })
})

const parties = {
  location: { id: 3, client_id: 7, client: { id: 7 } } as Location,
  role: { id: 2 } as Role,
  flowConfiguration: { id: 1 } as FlowConfiguration,
}

test('a row stands for a shift, and one that exists keeps its own times', () => {
  const times = { start_time: '22:00', end_time: '06:00', minutes_breaktime: 30 }
  const duty = { on_call_shift_type: 'SleepAtLocation', number_of_workers: 3 } as const
  const row = { date: '2026-03-06', ...times, ...duty }
  const attributes = { job_id: 9, link_to_job: 'Existing' } as const
  // The end at 06:00 falls on the next day, and 30 minutes of break become 0.5 hours.
  expect(buildShiftOfRow({ ...parties, row, attributes })).toMatchObject({
    ...{ id: -1, exists: false, status: 'Open', client_id: 7, client: { id: 7 }, job_id: 9 },
    ...{ hours_breaktime: 0.5, ...duty },
    ...{ starts_at: '2026-03-06 22:00:00', ends_at: '2026-03-07 06:00:00' },
  })
  // the form still remembers a job that was chosen before
  const withoutJob = { ...attributes, link_to_job: 'None' } as const
  expect(buildShiftOfRow({ ...parties, row, attributes: withoutJob }).job_id).toBeNull()
  const shift = buildShift({ status: 'Booked', on_call_shift_type: 'SleepAtLocation' })
  const change = { start_time: '09:00', on_call_shift_type: null }
  // The shift's own start wins over the 09:00 of the row, while the null takes its duty off.
  expect(buildShiftOfRow({ ...parties, row: change, shift })).toMatchObject({
    ...{ id: shift.id, exists: true, status: 'Booked', date: shift.date, on_call_shift_type: null },
    ...{ starts_at: shift.starts_at, ends_at: shift.ends_at },
  })
  expect(() => buildShiftOfRow({ ...parties, row, shift, flowConfiguration: null })).toThrow(
    'FlowConfiguration is required',
  )
})
