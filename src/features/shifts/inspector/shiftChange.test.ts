/*
 * Checks which name a logged change of a shift gets, by running a table of action classes and
 * changed attributes through recogniseShiftChange and comparing the key. Many rows sit where two
 * rules could both apply, so they also pin down the order in which the rules are tried. Rows that
 * expect undefined are changes without a name of their own.
 */
import { expect, test } from 'vitest'
import type { ModelChange } from '@/domain/records/messages'
import { recogniseShiftChange } from './shiftChange'

/**
 * Each double backslash is one in the string itself. The classes differ in depth and suffix, which
 * is why recogniseShiftChange matches on parts of the name.
 */
const [book, edit, cancel, declare, audit] = [
  'App\\Actions\\BookShifts',
  'App\\Actions\\Shifts\\EditShiftsAction',
  'App\\Actions\\CancelShifts',
  'App\\Actions\\DeclareShifts',
  'App\\Actions\\AuditDeclarations',
]

// A row is the expected key, the action class, the changed attributes as [before, after], and a
// method that defaults to "Update". Changes may also be null or undefined.
test.each<[string | undefined, string | undefined, ModelChange['changes'], method?: string]>([
  ['booked', undefined, { status: ['Open', 'Booked'] }],
  ['booked', book, { worker_id: [null, 4] }],
  ['split', book, { number_of_workers: [3, 2] }],
  ['split', book, { number_of_workers: [2, null] }],
  ['booked', book, { status: ['Open', 'Booked'], number_of_workers: [4, 1] }],
  ['edited', edit, { status: ['Booked', 'Cancelled'] }],
  ['edited', 'App\\Actions\\EditShiftAttributes', {}],
  ['cancelled', cancel, null],
  ['cancelled', undefined, { status: ['Open', 'Cancelled'] }],
  ['declared', declare, { status: ['Booked', 'Declared'] }],
  ['corrected-declaration', declare, { ends_at: ['17:00', '18:00'] }],
  ['corrected-declaration', audit, undefined],
  ['corrected-declaration', 'App\\Actions\\ImportDeclarations', { ends_at: ['17:00', '18:00'] }],
  ['split', 'App\\Actions\\CreateAndBookShifts', { number_of_workers: [3, 2] }],
  ['concept-added', 'App\\Actions\\SavePlanningSelectionAsConcept', { worker_ids_in_concept: [null, [4]] }],
  ['concept-removed', 'App\\Actions\\RemoveWorkerFromConcept', { worker_ids_in_concept: [[4, 5], [5]] }],
  ['job-linked', 'App\\Actions\\AddShiftsToJob', { job_id: [null, 7] }],
  ['job-unlinked', 'App\\Actions\\DeleteJob', { job_id: [7, null] }],
  [undefined, 'App\\Actions\\RebookShifts', { worker_id: [4, 5] }],
  [undefined, undefined, { status: [null, 'Open'] }],
  [undefined, cancel, { status: [null, 'Open'] }, 'Create'],
  [undefined, 'App\\Actions\\CreateAndBookShifts', { job_id: [null, 7] }, 'Create'],
])('%s: %s with %j', (name, action_class, changes, method = 'Update') => {
  // Without a class the whole log is null, so these rows are recognised by their attributes alone.
  const action_log = action_class ? { action_class } : null
  const change = { id: 1, method, changed_at: '2024-06-10 10:00:00', changes, action_log }
  expect(recogniseShiftChange(change)?.key).toBe(name)
})
