/*
 * Checks the plain functions behind the audit form without rendering anything: which groupings a
 * situation allows, how shifts fall into weeks, when an edit counts as a correction and what is
 * finally sent. The last two share one declared correction, which each case copies and changes.
 */
import { expect, test } from 'vitest'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
import type { CorrectionValues } from '@/domain/declarations/corrections'
import { type AuditEntry, isCorrected, listWeekBlocks, toAuditRequest } from './auditForm'
import { listAuditGroupings } from './auditGroupings'

const nothing = { hasClientOrLocation: false, hasWorker: false, hasSeveralLocations: true }

// The groupings are compared as joined text, so their order counts too: the first one is the
// default.
test.each<[...Parameters<typeof listAuditGroupings>, string]>([
  [{ ...nothing, userType: 'Client' }, 'Location'],
  [{ ...nothing, userType: 'Client', hasSeveralLocations: false }, 'WorkerAndLocation'],
  [{ ...nothing, userType: 'Client', hasSeveralLocations: false, hasClientOrLocation: true }, 'Worker'],
  [{ ...nothing, userType: 'Worker', hasWorker: true }, 'Location'],
  [{ ...nothing, userType: 'Staff' }, 'Location,Worker,WorkerAndLocation'],
])('for %j the groupings are %s', (situation, groupings) => {
  expect(listAuditGroupings(situation).join()).toBe(groupings)
})

test('shifts stand by week, also around New Year', () => {
  // The index becomes the id, so id 0 is 2 January and id 1 is 30 December; the dates are out of
  // order on purpose, to show the sorting.
  const shifts = ['2025-01-02', '2024-12-30', '2025-01-06', '2025-01-07'].map((date, id) => {
    const times = { starts_at: `${date} 09:00:00`, ends_at: `${date} 17:00:00`, hours_breaktime: 0.5 }
    const shift_attributes = { ...times, is_cancelled: date === '2025-01-07' }
    return { id, date, ...times, declarations: [{ shift_attributes }] } as ApprovableShift
  })
  const blocks = listWeekBlocks(shifts)
  // ISO week 1 of 2025 starts on Monday 30 December 2024, so both years share a block. Each shift
  // lasts 8 hours less a break of 0.5, which makes 2 × 7.5 = 15; in week 2 the cancelled shift is
  // listed but adds 0.
  expect(blocks.map(({ week, hours, shifts: own }) => [week, hours, own.map(({ id }) => id)])).toEqual([
    [1, 15, [1, 0]],
    // nobody worked on Tuesday
    [2, 7.5, [2, 3]],
  ])
})

const declared = {
  ...{ starts_at: '2026-03-06 09:00:00', hours_breaktime: 0, is_cancelled: false, shift_id: 1 },
  expenses: [{ cost_component_id: 2, value: 0 }],
} as CorrectionValues

test.each<[change: object, isChanged: boolean]>([
  [{ hours_breaktime: null }, false],
  [{ comments: 'Langer gepauzeerd', cancellation_comments: null }, false],
  [{ expenses: [{ cost_component_id: 2, value: null }] }, false],
  [{ expenses: [{ cost_component_id: 2, value: 4 }] }, true],
  [{ hours_breaktime: 0.5 }, true],
  [{ is_cancelled: true }, true],
  // on second thoughts it was worked
  [{ cancellation_reason: 'Sick', cancellation_comments: 'Griep' }, false],
])('%j counts as a correction: %s', (change, isChanged) => {
  // The spread is shallow: a case with expenses replaces the whole list, not one row of it.
  expect(isCorrected({ ...declared, ...change }, declared)).toBe(isChanged)
})

test('only corrected shifts are sent, with what shows of their correction; skipped ones go along', () => {
  const entry = { declaration_id: 4, declaration_updated_at: 'now', correction: declared } as AuditEntry
  const notWorked = { ...declared, is_cancelled: true }
  const rows = {
    1: {
      ...entry,
      action: 'Reject',
      correction: { ...notWorked, hours_breaktime: 7, comments: 'Lang gepauzeerd' },
    },
    2: { ...entry, action: 'Ignore', action_before_skipping: 'Reject' },
    3: { ...entry, action: 'Approve' },
    // has left the list
    4: { ...entry, action: 'Approve' },
  } as const
  // The list of shifts decides what is sent and in which order, here 3, 1, 2. Only shift 1 needs
  // its declared values, as they are looked up just for rejected rows, by the shift_id within the
  // correction.
  const { shifts } = toAuditRequest({ shifts: rows }, [{ id: 3 }, { id: 1 }, { id: 2 }], {
    shifts: { 1: entry },
  })
  const sent = { declaration_id: 4, declaration_updated_at: 'now' }
  // Shift 1 was cancelled, so its break of 7 falls back to the declared 0 and its comment is
  // emptied.
  expect(shifts).toEqual([
    { ...sent, action: 'Approve' },
    { ...sent, action: 'Reject', correction: { ...notWorked, comments: '' } },
    { ...sent, action: 'Ignore' },
  ])
})
