// @vitest-environment jsdom
import { renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'
import type { SyncedResourceName } from '@/core/store/record'
import { createTestStore, type TestRecords } from '@/domain/store/testStore'
import { useResourceSelectOptions } from './useResourceSelectOptions'

const anna = { first_name: 'Anna', last_name_prefix: 'de', last_name: 'Vries' }

/**
 * Small differences each serve a case: a role with an internal title, an archived one, a location
 * without a name, a placement without locations and a pool without a title.
 */
const records: TestRecords = {
  tenantSettings: [],
  roles: [
    { id: 1, title: { nl: 'Kok' }, internal_title: 'Z-kok', is_archived: false },
    { id: 2, title: { nl: 'Bar' }, is_archived: false },
    { id: 3, title: { nl: 'Oud' }, is_archived: true },
  ],
  clients: [{ id: 7, name: 'Bakkerij Bos' }],
  users: [{ id: 20, type: 'Worker', ...anna }],
  workers: [{ id: 4, user_id: 20, role_ids: [1, 2], labor_relations: ['Salaried'] }],
  locations: [
    { id: 10, client_id: 7, name: 'Hal 10' },
    { id: 2, client_id: 7, name: 'Hal 2' },
    { id: 3, client_id: 7, name: null },
  ],
  placements: [
    { id: 1, mode: 'Manual', worker_id: 4, client_id: 7, location_ids: [10, 3] },
    { id: 2, mode: 'Automatic', worker_id: 4, client_id: 7, valid_from: '2026-12-01' },
    { id: 3, mode: 'Manual', worker_id: 4, client_id: 7, location_ids: null },
  ],
  pools: [
    { id: 1, pool_type: 'Blacklist', title: 'Nooit' },
    { id: 2, pool_type: 'Workers', title: 'Vast' },
    { id: 3, pool_type: 'Planning', title: 'Nacht' },
    { id: 4, pool_type: 'Favorites', role_ids: [1] },
  ],
  jobs: [{ id: 1, title: { nl: 'Nachtzorg' }, internal_title: 'Nacht (moeilijk)' }],
  payoutMethods: [{ id: 1, title: 'Loon', adapter: 'Unheard', labor_relation: 'Salaried' }],
  workerRateAgreements: [{ id: 5, worker_id: 4 }],
}

/**
 * Builds a new store for each call, signed in as staff unless told otherwise.
 */
const read = (resource: SyncedResourceName, input = {}, type: 'Staff' | 'Client' = 'Staff') =>
  renderHook(() => useResourceSelectOptions({ resource, ...input }), {
    wrapper: createTestStore(records, { type }).wrapper,
  }).result.current

const labels = (...input: Parameters<typeof read>) => read(...input).options.map(({ label }) => label)

// 'Hal 2' goes before 'Hal 10' because numbers in labels sort by value. Location 3 has no name, so
// the first placement lists its client's. Pools go by type, with equal ranks in stored order. Type
// titles are empty here, which leaves ' (Z-kok)' with its leading space for the pool without a
// title.
test.each<[SyncedResourceName, unknown[]]>([
  ['roles', ['Bar', 'Z-kok']],
  ['locations', ['Bakkerij Bos', 'Hal 2', 'Hal 10']],
  ['placements', ['Anna de Vries -> Hal 10, Bakkerij Bos', 'Anna de Vries -> Bakkerij Bos']],
  ['pools', ['Nacht', 'Vast', 'Nooit', ' (Z-kok)']],
  ['workerRateAgreements', ['[rate-agreement] #5']],
  ['users', ['Anna de Vries']],
  ['jobs', ['Nacht (moeilijk)']],
])('%s to choose from', (resource, expected) => {
  expect(labels(resource)).toEqual(expected)
})

// The internal titles 'Z-kok' and 'Nacht (moeilijk)' must not reach clients, also not inside the
// composed title of a pool.
test.each<[SyncedResourceName, unknown[]]>([
  ['roles', ['Bar', 'Kok']],
  ['jobs', ['Nachtzorg']],
  ['pools', ['Nacht', 'Vast', 'Nooit', ' (Kok)']],
])('clients choose from %s by the titles that are meant for them', (resource, expected) => {
  expect(labels(resource, {}, 'Client')).toEqual(expected)
})

test('archived roles are there for who asks', () => {
  // Asking for role 3 by id is enough to get it, although it is archived.
  expect(labels('roles', { ids: [3, 1] })).toEqual(['Oud', 'Z-kok'])
  expect(labels('roles', { withArchived: true })).toEqual(['Bar', 'Oud', 'Z-kok'])
  // With both a filter and ids, the filter decides: role 2 is offered and role 1 is not.
  expect(labels('roles', { filter: ({ id }: { id: number }) => id === 2, ids: 1 })).toEqual(['Bar'])
})

test('a chosen record that is no longer offered keeps its name', () => {
  const { getDisplayValue } = read('roles')
  // Role 3 is archived but still in the store; 99 is not there at all, so its number is shown.
  expect([getDisplayValue(3), getDisplayValue(99)]).toEqual(['Oud', '#99'])
  // The full label adds the period, here a single date since valid_through is absent.
  expect(read('placements').getDisplayValue(2)).toBe('Anna de Vries -> Bakkerij Bos (01-12-2026)')
})

test('the facts of a worker; an adapter that this version does not know', () => {
  // The labour relation comes before the roles. Those follow the stored list of roles, not the
  // alphabet, and use the public title 'Kok' even for staff.
  expect(read('workers').options[0]?.meta).toMatchObject([{ key: 'Salaried' }, { label: 'Kok, Bar' }])
  // 'Unheard' has no entry in the enumeration, so the fallback icon is used.
  expect(read('payoutMethods').options[0]?.icon).toBe('question')
})
