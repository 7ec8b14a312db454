/*
 * Tests the logic behind a selection without rendering anything: how many actions become buttons,
 * which actions suit which records, and which jobs can take the shifts.
 */
import { expect, test } from 'vitest'
import type { Job } from '@/domain/records/shifts'
import { arrangeActions, selectApplicableActions } from '@/shell/dataviews/selection/selectionAction'
import { areUniform, type LinkedShift, selectPossibleJobs } from './jobLinks'

// At a width of 700 two actions both become buttons, but of three only one does and the others go
// to the menu. On a touch or small screen even 2000 gives no buttons.
test.each([
  [{ width: 700, isTouchOrSmall: false }, 3, 1],
  [{ width: 700, isTouchOrSmall: false }, 2, 2],
  [{ width: 780, isTouchOrSmall: false, hideSelectionCount: true }, 3, 3],
  [{ width: 200, isTouchOrSmall: false }, 2, 0],
  [{ width: 2000, isTouchOrSmall: true }, 2, 0],
])('on %j with %i actions %i are buttons', (room, count, expected) => {
  const items = Array.from({ length: count }, (_, index) => index)
  const { buttons, menu } = arrangeActions(items, room)
  expect(buttons).toHaveLength(expected)
  // No action gets lost or changes place: the menu goes on where the buttons stop.
  expect([...buttons, ...menu]).toEqual(items)
})

test('an action applies to the records that it suits', () => {
  const actions = [
    { key: 'small', filter: ({ id }: { id: number }) => id < 3 },
    { key: 'none', filter: () => false },
    { key: 'all' },
  ]
  const found = selectApplicableActions(actions, [{ id: 1 }, { id: 5 }])
  expect(found.map(({ action, models }) => [action.key, models.length])).toEqual([
    ['small', 1],
    ['all', 2],
  ])
  // Without records not even the action without a filter applies.
  expect(selectApplicableActions(actions, [])).toEqual([])
})

test('a job takes shifts of its own place and role', () => {
  const job = (id: number, fields: Partial<Job> = {}): Job => ({
    ...{ id, title: { nl: '' }, settings: {}, can_have_shifts: true },
    ...fields,
  })
  const shifts = [{ location_id: 1, role_id: 2, client_id: 3 }]
  // Job 1 leaves everything open and job 2 matches on each field. Job 3 wants another role, job 4
  // is archived and job 5 takes no shifts.
  const jobs = [
    job(1),
    job(2, { location_id: 1, role_id: 2, client_id: 3 }),
    job(3, { role_id: 9 }),
    job(4, { archived_at: '2026-01-01 00:00:00' }),
    job(5, { can_have_shifts: false }),
  ]
  expect(selectPossibleJobs(jobs, shifts).map(({ id }) => id)).toEqual([1, 2])
  const listFor = (stored: LinkedShift) => selectPossibleJobs(jobs, shifts, stored).map(({ id }) => id)
  // Job 3 wants role 9, but stays possible as the shift's own job while place and role are still
  // 1/2. In the next line the stored role was 7, so 1/7 became 1/2: the shift has moved and job 3
  // has to suit it like any other, which it doesn't.
  expect(listFor({ job_id: 3, location_id: 1, role_id: 2 })).toEqual([1, 2, 3])
  expect(listFor({ job_id: 3, location_id: 1, role_id: 7 })).toEqual([1, 2])
  expect(areUniform([...shifts, { location_id: 8, role_id: 2, client_id: 3 }])).toBe(false)
})
