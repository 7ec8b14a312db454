/*
 * Checks that records come with their related records in place, by holding the store against a
 * second, slow way of finding them. The helpers walk the same relation schema over a small fixture
 * and copy each record whole, without any of the store's caching. The first test compares the two
 * for each resource of the fixture; those after it pin down what such a comparison can't show:
 * which objects stay the same after a change, what memory is given free, and in which order lists
 * come. Each test opens its own store, so what one writes never reaches another.
 */
import { setTimeout } from 'node:timers/promises'
import { setFlagsFromString } from 'node:v8'
import { runInNewContext } from 'node:vm'
import { createStore } from 'jotai'
import { expect, test } from 'vitest'
import type { PlatformRecord } from './record'
import { type RelationDefinition, relationSchema } from './relationSchema'
import { createSyncResource, createSyncResourceAtom, createSyncResources, keyRecords } from './resource'

type Fields = PlatformRecord & Record<string, unknown>
type Fixture = Record<string, Fields[]>

/** A small agency with circles, lists, dotted keys, ids as text and ids that lead nowhere. */
const fixture: Fixture = {
  users: [
    { id: 1, email: 'a' },
    { id: 2, email: 'b', created_by_user_id: 1 },
  ],
  communicationPreferences: [{ id: 1, user_id: 2, message_configuration_id: 5 }],
  clients: [
    {
      id: 1,
      contract_signer_contact_id: 2,
      created_by_user_id: 2,
      office_address_id: 9,
      office_address: { city: 'Delft' },
    },
    { id: 2, contract_signer_contact_id: 99 },
  ],
  clientContacts: [
    { id: 1, client_id: 1, user_id: 1 },
    { id: 2, client_id: 1, user_id: 2 },
  ],
  clientRateAgreements: [
    { id: 1, client_id: 1, rate: { salary_house_id: 4, worker_ids: [1, 2] } },
    { id: 2, client_id: 2, rate: { salary_house_id: '4', worker_ids: [1] } },
    { id: 3, rate: { worker_ids: null } },
  ],
  salaryHouses: [{ id: 4 }],
  addresses: [{ id: 1, city: 'Gouda' }],
  locations: [
    { id: 7, client_id: '1', address_id: 1, created_by_user_id: 2 },
    { id: 8, client_id: 2, contract_signer_contact_id: 1 },
  ],
  cancellations: [{ id: 1, location_id: 7, client_id: 1, worker_id: 1 }],
  jobs: [
    { id: 1, location_id: 7, client_id: 1 },
    { id: 2, location_id: 8 },
  ],
  shifts: [
    {
      id: 1,
      status: 'Open',
      location_id: 7,
      client_id: 1,
      job_id: 1,
      worker_id: null,
      created_by_user_id: 2,
    },
    { id: 2, status: 'Booked', location_id: 99, job_id: 1, worker_id: 1 },
    { id: 3, status: 'Booked', location_id: 8, worker_id: 2, payout_method_id: 1 },
  ],
  declarations: [{ id: 1, shift_id: 2 }],
  workers: [
    { id: 1, user_id: 1, role_ids: [3, null, 4], address_id: 1 },
    { id: 2, user_id: 9 },
    { id: 3, created_by_user_id: 1 },
  ],
  contracts: [{ id: 1, location_ids: [5, null, 7], role_ids: [3], type: 'kept', contract_type_id: 1 }],
  shiftAlerts: [{ id: 1, shift_ids: [3, 1, 99] }],
}

function openStore(records: Fixture) {
  const atoms = Object.fromEntries(
    Object.entries(records).map(([name, list]) => [name, createSyncResourceAtom(list, name)]),
  )
  const resources = createSyncResources(atoms)
  const store = createStore()
  // Puts a whole new list in place of the stored one: records that are not in it are gone. A name
  // that the store was not opened with is passed over.
  const write = (name: string, list: Fields[]) => {
    const allById = atoms[name]
    if (allById) store.set(allById, keyRecords(list))
  }
  return { store, atoms, resources, write }
}

interface Path {
  names: string[]
  relation: RelationDefinition
}

/** Every path down the relations, those that can never hold anything included. */
function walk(resource: string, names: string[], passed: string[]): Path[] {
  // Each resource is entered once on a path, which ends the circles. The one at the start doesn't
  // count as passed, so from shifts the path job.shifts is still there, but job.shifts.job is not.
  return (relationSchema[resource] ?? [])
    .filter((relation) => !passed.includes(relation.resource))
    .flatMap((relation) => {
      const path = [...names, relation.name]
      // A path comes before the longer ones that go through it; enrichPlainly needs the owner to
      // be placed first.
      return [{ names: path, relation }, ...walk(relation.resource, path, [...passed, relation.resource])]
    })
}

/**
 * Follows a dotted key such as rate.salary_house_id; a null or missing step on the way gives
 * undefined.
 */
const read = (record: unknown, path: string) =>
  path.split('.').reduce((value: unknown, name) => (value as Record<string, unknown> | null)?.[name], record)

/**
 * Compares as text, so that 4 finds '4'. Without the check for null, two empty keys would count as
 * a match.
 */
const isKey = (a: unknown, b: unknown) => a !== null && a !== undefined && String(a) === String(b)

/**
 * Undefined means that no field is placed, which differs from an empty list: a hasMany relation
 * that finds nothing still gives [].
 */
function resolve(
  records: Fixture,
  { type, resource, foreignKey, filter }: RelationDefinition,
  owner: Fields,
) {
  const related = records[resource]
  // Of use where the owner holds the key, as in belongsTo and hasManyJson. In the other types the
  // key is on the related record, and is read there.
  const ids = read(owner, foreignKey)
  const keep = (list: Fields[]) => (filter ? list.filter(filter) : list)
  switch (type) {
    case 'belongsTo': {
      const found = related?.find(({ id }) => isKey(ids, id))
      // A copy, because further relations are placed on it; otherwise they would end up in the
      // fixture itself.
      return found && { ...found }
    }
    case 'hasMany':
      return keep(related?.filter((record) => isKey(read(record, foreignKey), owner.id)) ?? [])
    case 'hasManyJson':
      return (
        related &&
        ((ids ?? []) as unknown[]).flatMap((id) => related.find((record) => isKey(id, record.id)) ?? [])
      )
    default: {
      if (!related) return []
      const pointing = related.filter((record) =>
        ((read(record, foreignKey) ?? []) as unknown[]).some((id) => isKey(id, owner.id)),
      )
      // Unlike hasMany, a list in which nobody points to the owner is left out.
      return pointing.length ? pointing : undefined
    }
  }
}

/** The rule in its plainest form: each record copied whole, each path walked for each record. */
function enrichPlainly(records: Fixture, resource: string): unknown[] {
  const paths = walk(resource, [], [])
  return (records[resource] ?? []).map((stored) => {
    const copy = { ...stored }
    // What has been placed so far, by dotted path; the empty path is the record itself.
    const placed = new Map<string, unknown>([['', copy]])
    for (const { names, relation } of paths) {
      const owner = placed.get(names.slice(0, -1).join('.')) as Fields | undefined
      // Nothing is placed under a relation that found nothing, nor inside a list.
      if (!owner || Array.isArray(owner)) continue
      const value = resolve(records, relation, owner)
      if (value === undefined) continue
      Object.assign(owner, { [relation.name]: value })
      placed.set(names.join('.'), value)
    }
    return copy
  })
}

test.each(Object.keys(fixture))('the relations of %s are those of the plain rule', (resource) => {
  const { store, atoms } = openStore(fixture)
  const { enriched } = createSyncResource({ atoms, resource }).state
  // The strict form also tells a missing field from one that is undefined.
  expect(store.get(enriched)).toStrictEqual(enrichPlainly(fixture, resource))
})

test('relations reach through single records, not through lists', () => {
  const { store, resources } = openStore(fixture)
  const [first, second] = store.get(resources.shifts!.state.enriched)
  expect(first?.location?.client?.id).toBe(1)
  // The very object of the fixture: records in a list are the stored ones, without relations of
  // their own.
  expect(first?.job?.shifts?.[0]).toBe(fixture.shifts?.[0])
  expect(second).not.toHaveProperty('location')
  const [job, empty] = store.get(resources.jobs!.state.enriched)
  expect(job?.open_shifts).toEqual([fixture.shifts?.[0]])
  expect(empty?.shifts).toEqual([])
  const [contract] = store.get(resources.contracts!.state.enriched)
  expect(contract).toMatchObject({ type: 'kept', locations: [{ id: 7 }] })
  // The fixture has no roles, so role_ids leads nowhere and no field appears.
  expect(contract).not.toHaveProperty('roles')
})

test('a change reaches every record that shows it, and the others stay the same objects', () => {
  const { store, resources, write } = openStore(fixture)
  const { enriched, model, filter } = resources.shifts!.state
  const open = filter({ q: [{ key: 'status', type: 'Text', value: 'Open' }] })
  const before = store.get(enriched)
  const openBefore = store.get(open)

  // Moves the only declaration from shift 2 to shift 3. Shift 1 had none and has none, so it must
  // stay the same object, and with it the list of open shifts, which holds only that one.
  write('declarations', [{ id: 1, shift_id: 3 }])
  const declared = store.get(enriched)
  expect(declared.map(({ declarations }) => declarations?.length)).toEqual([0, 0, 1])
  expect(declared[0]).toBe(before[0])
  expect(store.get(open)).toBe(openBefore)
  expect(store.get(model('3'))).toBe(declared[2])

  // Two steps away from the shift: shift 1 is at location 7, which user 2 created.
  write('users', [{ id: 2, email: 'new' }])
  expect(store.get(enriched)[0]?.location?.created_by_user?.email).toBe('new')
})

test('a record that was read once keeps none of the others of that time', async () => {
  setFlagsFromString('--expose-gc')
  // The flag adds gc only to contexts made after it was set, hence the new one.
  const collectGarbage = runInNewContext('gc')
  const { store, resources, write } = openStore(fixture)
  const { model } = resources.shifts!.state
  // A function of its own, so that no variable of the test holds on to the user; only a weak
  // reference comes out.
  const readAmong = (user: Fields, shiftId: number) => {
    write('users', [user])
    store.get(model(shiftId))
    return new WeakRef(user)
  }
  // No record points to user 7 or 8. Only something that keeps the whole list of users of that
  // time, such as the copy made of shift 1, could hold the first one.
  const earlier = readAmong({ id: 7 }, 1)
  readAmong({ id: 8 }, 2)
  // A new weak reference keeps its target alive until the running job ends, so collecting has to
  // wait for a later one.
  await setTimeout()
  collectGarbage()
  expect(earlier.deref()).toBeUndefined()
})

test('lists come in ascending order of id, and models in the order asked for', () => {
  const { store, resources } = openStore({
    roles: [{ id: 10 }, { id: 2 }, { id: 33 }, { id: 2, title: 'later' }],
  })
  const { ids, all, models, model } = resources.roles!.state
  // By number: as text, '10' would come before '2'. Of the two records with id 2 the later one
  // counts.
  expect(store.get(ids)).toEqual(['2', '10', '33'])
  expect(store.get(all)[0]).toMatchObject({ title: 'later' })
  // Null and the unknown 99 are skipped without leaving a gap, and '2' finds the record with the
  // number 2.
  expect(store.get(models([33, null, 99, '2'])).map(({ id }) => id)).toEqual([33, 2])
  expect([store.get(model(null)), store.get(model('')), store.get(models(undefined))]).toEqual([
    null,
    null,
    [],
  ])
})
