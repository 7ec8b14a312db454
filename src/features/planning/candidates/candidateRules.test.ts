/*
 * Pins down the rules that decide which workers come into question, in which group they fall and
 * in what order they show. Workers are built with just the fields that the rules read, and the
 * defaults describe someone who is free, has role 1 and has no known distance. Each case changes
 * only what it is about, so a changed default can shift the outcome of many cases.
 */
import { range } from 'es-toolkit'
import { expect, test } from 'vitest'
import type { PlanningWorker, PlanningWorkerCategory } from '@/domain/planning/planningWorker'
import type { Pool } from '@/domain/records/planning'
import {
  checkManualWorker,
  chooseCategories,
  listCategories,
  listPools,
  listShownWorkers,
  sortWorkers,
} from './candidateRules'

/**
 * The given fields are spread last and so win over the defaults. The cast hides whatever is left
 * out, so a rule that reads another field gets undefined.
 */
const createWorker = (id: number, fields: object = {}) =>
  ({
    ...{ id, role_ids: [1], categories: ['AllWithRole'], blocked_shifts: [], labor_relations: [] },
    ...{ availability_score: 0, ...fields },
  }) as unknown as PlanningWorker

/**
 * One shift, so that the single blocked shift of blockedBy already counts as blocked for all of
 * them.
 */
const options = { omitted: [], maxDistance: 50, numberOfShifts: 1 }
const blockedBy = (reason: string) => ({ blocked_shifts: [{ shift_id: 1, reason }] })

// 50 is still near and 50.1 isn't, so the limit itself belongs to the range. Optated and
// FavoriteForLocation show categories that let a distance or a booking elsewhere pass.
test.each([
  ['at the greatest distance', { distance_to_location: 50 }, 'AllWithRole'],
  ['too far', { distance_to_location: 50.1 }, undefined],
  [
    'too far, but already responded',
    { distance_to_location: 90, categories: ['Optated', 'AllWithRole'] },
    'Optated',
  ],
  ['booked elsewhere', blockedBy('BookingElsewhere'), undefined],
  ['without an active account', blockedBy('WorkerAccountIsNotActive'), 'AllWithRole'],
  [
    'a favourite who is booked elsewhere',
    { ...blockedBy('BookingElsewhere'), categories: ['FavoriteForLocation', 'AllWithRole'] },
    'FavoriteForLocation',
  ],
])('a worker %s is in one category at most', (_title, fields, expected) => {
  // Empty categories are returned as well, so they are filtered out before the keys are compared.
  const entries = listCategories([createWorker(1, fields)], options)
  expect(entries.filter(({ workers }) => workers.length).map(({ key }) => key)).toEqual(
    expected ? [expected] : [],
  )
})

const inCategories = (counts: Partial<Record<PlanningWorkerCategory, number>>, omitted: string[] = []) => {
  // Each category gets its own hundred of ids: 10, 5 and 20 workers become 0 to 9, 100 to 104 and
  // 200 to 219. With more than 100 in one category ids would overlap, and chooseCategories counts
  // an id only once.
  const workers = Object.entries(counts).flatMap(([key, count], index) =>
    range(count).map((id) => createWorker(index * 100 + id, { categories: [key] })),
  )
  return listCategories(workers, { ...options, omitted })
}

// In the second row 10 and 5 make 15, which is too few, and 20 more make 35, which ends the
// search. The third never gets to 25 and so lists what switches on by itself, even when empty. In
// the last, RecentlyWorkedAtLocation is on only because it comes first.
test.each([
  [{ Optated: 30 }, [], ['Optated']],
  [
    { Optated: 10, FavoriteForLocation: 5, Available: 20 },
    [],
    ['Optated', 'FavoriteForLocation', 'Available'],
  ],
  [{ BookedAtClient: 9 }, ['Optated', 'FavoriteForLocation'], ['Available', 'FavoriteForClient']],
  [
    { AllWithRole: 9 },
    ['Optated', 'FavoriteForLocation', 'Available', 'FavoriteForClient'],
    ['RecentlyWorkedAtLocation'],
  ],
])('categories come on until 25 workers show: %j without %j', (counts, omitted, expected) => {
  expect(chooseCategories(inCategories(counts, omitted), 25)).toEqual(expected)
})

test('a pool offers its members who are near, free and have the role', () => {
  const allWorkers = [
    createWorker(1),
    createWorker(2, { distance_to_location: 50 }),
    createWorker(3, blockedBy('WorkerAccountIsNotActive')),
    createWorker(4, { role_ids: [2] }),
  ]
  // Worker 4 lacks the role, 3 is blocked for the only shift, 2 is exactly at the limit and 99
  // isn't among the workers found, which leaves 1.
  const pool = { id: 1, members: [4, 3, 2, 1, 99].map((worker_id) => ({ worker_id })) } as Pool
  const [entry] = listPools([pool], { allWorkers, shifts: [{ role_id: 1 }], maxDistance: 50 })
  expect(entry?.workers.map(({ id }) => id)).toEqual([1])
})

test('who can be added by hand', () => {
  const surroundings = { allWorkers: [createWorker(1)], shifts: [{ role_id: 1 }] }
  expect(checkManualWorker(createWorker(1), surroundings)).toBe(true)
  expect(checkManualWorker(createWorker(2), surroundings)).toBe('NotPossibleForPlanning')
  // Fails on both counts, being unknown and without the role; the role is what gets reported.
  expect(checkManualWorker(createWorker(2, { role_ids: [] }), surroundings)).toBe('DoesNotHaveRole')
  expect(checkManualWorker(undefined, surroundings)).toBe('NotPossibleForPlanning')
})

test('everyone shows once, also those added by hand and in concept', () => {
  const allWorkers = range(1, 6).map((id) => createWorker(id))
  // Worker 2 is in both groups, and worker 1 is in a group as well as in concept.
  const groups = [{ workers: allWorkers.slice(0, 2) }, { workers: allWorkers.slice(1, 3) }]
  const shown = listShownWorkers({
    allWorkers,
    groups,
    manuallyAddedWorkerIds: [4, 99],
    conceptWorkerIds: [1, 5],
  })
  expect(shown.map(({ id }) => id)).toEqual([1, 2, 3, 4, 5])
  expect(shown.filter((worker) => worker.is_manually_added_to_planning).map(({ id }) => id)).toEqual([4])
})

test('the order of the workers', () => {
  const named = (id: number, first_name: string, fields: object) =>
    createWorker(id, { user: { first_name }, ...fields })
  const workers = [
    named(1, 'Anna', { availability_score: 2, distance_to_location: 8, last_optation_at: '2025-01-02' }),
    named(2, 'bea', { availability_score: 2, labor_relations: ['Salaried'] }),
    named(3, 'Cas', { availability_score: 5, distance_to_location: 3 }),
  ]
  const order = (key: Parameters<typeof sortWorkers>[1]) => sortWorkers(workers, key).map(({ id }) => id)
  // equal scores end up in reverse
  expect(order('Availability')).toEqual([3, 2, 1])
  // Distances 3 and 8, then the worker whose distance isn't known.
  expect(order('Distance')).toEqual([3, 1, 2])
  // Only Anna has a date. The other two tie, and the score of 5 puts Cas before bea with 2.
  expect(order('OptationDate')).toEqual([1, 3, 2])
  expect(order('LaborRelation')).toEqual([2, 3, 1])
  // The names are compared as they are written, and capitals sort before small letters, so bea
  // ends up behind Cas.
  expect(order('Name')).toEqual([1, 3, 2])
})
