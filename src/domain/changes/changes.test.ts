/*
 * Replays one small history in both directions and checks what can be read from it. The four
 * changes and the shift belong together: the shift holds the values that the changes left, so
 * undoing them all gives the record before its first change. From there the tests look for the
 * first state that meets a condition, pick the attributes worth a column and list the rows of the
 * history.
 */
import { expect, test } from 'vitest'
import type { ModelChange } from '@/domain/records/messages'
import { listHistory, selectChangedAttributes } from './history'
import { findFirstModelState, rewindModelChanges } from './replay'

const change = (id: number, changes?: ModelChange['changes']): ModelChange => ({
  id,
  method: 'Update',
  changed_at: '2024-06-10 10:00:00',
  changes,
})

/** Out of order, as an answer may have them. */
const changes = [
  change(3, { status: ['Booked', 'Declared'], ends_at: ['17:00', '18:00'] }),
  change(1, { status: [null, 'Open'], starts_at: [null, '08:00'], ends_at: [null, '17:00'] }),
  change(2, { status: ['Open', 'Booked'], starts_at: ['08:00', '09:00'], worker_id: [null, 4] }),
  change(4),
]
/**
 * These values must equal the newest ones in the changes: the status and end come from change 3,
 * the start and worker from change 2.
 */
const shift = { id: 7, status: 'Declared', starts_at: '09:00', ends_at: '18:00', worker_id: 4, changes }

test('a record is taken back to how it was before its changes', () => {
  // Changes are undone from the highest id down, so the nulls of change 1 are written last; the
  // worker's null comes from change 2.
  const before = { status: null, starts_at: null, ends_at: null, worker_id: null }
  expect(rewindModelChanges(shift, changes)).toEqual({ ...shift, ...before })
  // Without changes the very same object comes back, not a copy, hence toBe.
  expect(rewindModelChanges(shift, [])).toBe(shift)
  expect(rewindModelChanges(shift, undefined)).toBe(shift)
})

test('the first state that meets a test is found, up to the present one', () => {
  // Change 2 made it Booked, when the end was still 17:00; change 3 moved it to 18:00.
  expect(findFirstModelState(shift, { status: 'Booked' })).toMatchObject({ ends_at: '17:00', worker_id: 4 })
  expect(findFirstModelState(shift, ({ worker_id }) => !worker_id)).toMatchObject({ status: null })
  expect(findFirstModelState(shift, { status: 'Declared' })).toEqual(shift)
  // Both values did occur, but never in one state: 18:00 came together with Declared.
  expect(findFirstModelState(shift, { status: 'Booked', ends_at: '18:00' })).toBe(false)
  const untouched = { id: 1, status: 'Open' }
  expect(findFirstModelState(untouched, { status: 'Open' })).toBe(untouched)
  expect(findFirstModelState(untouched, { status: 'Booked' })).toBe(false)
})

test('only what took several values is worth a column, and when something was paid', () => {
  // The order is that of first appearance in the unsorted list, which starts with change 3. The
  // worker went from null to 4, and since empty values don't count, that is one value only.
  expect(selectChangedAttributes(changes)).toEqual(['status', 'ends_at', 'starts_at'])
  expect(selectChangedAttributes(changes, { except: ['status'] })).toEqual(['ends_at', 'starts_at'])
  expect(selectChangedAttributes(changes, { only: ['status', 'worker_id'] })).toEqual(['status'])
  expect(selectChangedAttributes([change(1, { paid_at: [null, '2024-06-10'] })])).toEqual(['paid_at'])
})

test('the history tells what each change left, and what of it was new', () => {
  // Change 2 also touched the status and the worker, but only the names asked for get a value.
  // Change 4 has no attributes and still gets a row, with nothing marked.
  const rows = listHistory(shift, changes, ['starts_at', 'ends_at'])
  expect(
    rows.map(({ change: { id }, attributes }) => [
      id,
      ...attributes.map(({ value, isChanged }) => `${value}${isChanged ? '!' : ''}`),
    ]),
  ).toEqual([
    [1, '08:00!', '17:00!'],
    [2, '09:00!', '17:00'],
    [3, '09:00', '18:00!'],
    [4, '09:00', '18:00'],
  ])
})
