/*
 * Pins down which days of a placement can be declared and what a new day is filled with. The
 * period is tested against a fixed today, so the results don't depend on the clock. The day tests
 * share one schedule and one set of expenses, and differ in the date or in what the schedule
 * knows.
 */
import { expect, test } from 'vitest'
import type { PlacementSettings } from '@/domain/records/shifts'
import { buildPlacementDay, getDeclarablePeriod } from './placementDays'

// Sixty days before 10 May is 11 March, which is the first day unless the placement starts later,
// as on 20 April. The last row shows that a time of day is cut off.
test.each([
  ['2026-04-20', null, '2026-04-20', '2026-05-10'],
  // over the start of summer time
  ['2025-05-10', '2026-12-31', '2026-03-11', '2026-05-10'],
  ['2025-05-10', '2026-05-03', '2026-03-11', '2026-05-03'],
  ['2026-04-20 00:00:00', '2026-05-03 00:00:00', '2026-04-20', '2026-05-03'],
])('in a placement from %s through %s one declares %s through %s', (valid_from, valid_through, ...period) => {
  expect(getDeclarablePeriod({ valid_from, valid_through }, '2026-05-10')).toEqual(period)
})

/**
 * The end is earlier than the start, so the shift runs into the next day; 45 minutes of break
 * become 45 / 60 = 0.75 hours.
 */
const friday = { day_of_week: 5, start_time: '22:00', end_time: '06:00', minutes_breaktime: 45 }
/**
 * The expenses stand here as 9, 7, 8 but are expected as 7, 8, 9, so the result can't simply copy
 * the order of the settings.
 */
const settings: PlacementSettings = {
  week_schedule: { same_for_all_days: false, days: [{ ...friday, number_of_workers: 1 }] },
  declaration_settings: {
    declarable_expenses: [
      { cost_component_id: 9, settings: { fixed_value: 3, default_value: 4, valid_from: '2026-05-09' } },
      { cost_component_id: 7, settings: { default_value: 12 } },
      { cost_component_id: 8, settings: {} },
    ],
  },
}
const expense = (cost_component_id: number, value: number | null) => ({ cost_component_id, value })

test('a day starts as the schedule has it, with the expenses that are usual on it', () => {
  expect(buildPlacementDay('2026-05-08', { settings })).toEqual({
    ...{ date: '2026-05-08', starts_at: '2026-05-08 22:00:00', ends_at: '2026-05-09 06:00:00' },
    hours_breaktime: 0.75,
    expenses: [expense(7, 12), expense(8, null), expense(9, null)],
  })
  // Saturday isn't in the schedule, so the default times apply without a break. Expense 9 is valid
  // from this day and takes its fixed 3 over its default 4.
  expect(buildPlacementDay('2026-05-09', { settings }, 4)).toEqual({
    ...{ date: '2026-05-09', starts_at: '2026-05-09 08:00:00', ends_at: '2026-05-09 17:00:00' },
    ...{ hours_breaktime: 0, location_id: 4 },
    expenses: [expense(7, 12), expense(8, null), expense(9, 3)],
  })
})

test('a day of which only one time is known starts as any other day', () => {
  const days = [{ ...friday, end_time: null }]
  const week_schedule = { same_for_all_days: true, days }
  expect(buildPlacementDay('2026-05-08', { settings: { week_schedule } })).toMatchObject({
    ...{ starts_at: '2026-05-08 08:00:00', ends_at: '2026-05-08 17:00:00' },
  })
})
