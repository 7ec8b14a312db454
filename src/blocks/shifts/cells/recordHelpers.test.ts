/*
 * Checks that a range is made from unsorted dates, that no shifts at all give a dash, and that
 * only fields whose name starts with custom_ are picked.
 */
import { expect, test } from 'vitest'
import { formatShiftsDateRange, pickCustomFields } from './recordHelpers'

test('the range of shifts goes from the first to the last day, whatever their order', () => {
  const shifts = ['2026-05-03', '2026-05-01', '2026-05-02'].map((date) => ({ date }))
  expect(formatShiftsDateRange(shifts, { locale: 'nl' })).toBe('1 - 3 mei 2026')
  expect(formatShiftsDateRange([], { locale: 'nl' })).toBe('-')
})

test('only fields of the tenant are custom', () => {
  expect(pickCustomFields({ id: 7, customer: 1, custom_size: 'L' })).toEqual({ custom_size: 'L' })
})
