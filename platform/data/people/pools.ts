/*
 * Divides workers into pools and asks some of them when they are available. Each pool goes through
 * addPool, which inserts the pool first because its member rows need the id. The functions lean on
 * data added earlier: addClientPools reads the relationships table, and addAvailabilityRequests
 * reads back the members of the first pool it is given.
 */
import { groupBy } from 'es-toolkit'
import type { User } from '@/core/auth/user'
import type { Pool } from '@/domain/records/planning'
import type { RecordId } from '@/domain/records/values'
import { addDays, atTime } from '../calendar'
import { industries } from '../catalogue/industries'
import type { Demo } from '../demo'
import type { DemoRole } from '../settings/roles'
import type { DemoClient } from './clients'
import type { DemoWorker } from './workers'

type PoolFields = Pick<Pool, 'pool_type'> & Partial<Pool>

function addPool(
  { database }: Demo,
  createdBy: User,
  fields: PoolFields,
  members: readonly DemoWorker[],
): Pool {
  // The three lists start as null and the caller's fields overwrite them, so a pool without a
  // restriction says so explicitly.
  const pool = database.insert('pools', { client_ids: null, location_ids: null, role_ids: null, ...fields })
  for (const { id } of members) {
    database.insert('poolMembers', { pool_id: pool.id, worker_id: id, created_by_user_id: createdBy.id })
  }
  return pool
}

/** In each region a group for planning its main industry, and a group that shifts can be kept for. */
export function addPlanningPools(
  demo: Demo,
  clients: readonly DemoClient[],
  workers: readonly DemoWorker[],
  roles: readonly DemoRole[],
  createdBy: User,
): Pool[] {
  const planning = demo.regions.flatMap((region) => {
    // The main industry of a region is simply that of its first client. A region without clients
    // yields an empty array, which flatMap drops, so it gets no pool.
    const industry = clients.find((client) => client.region === region)?.industry
    if (!industry) return []
    // Asks only for region and industry, so the same test works for clients and for workers.
    const isPlannedHere = (one: Pick<DemoClient, 'region' | 'industry'>) =>
      one.region === region && one.industry === industry
    return addPool(
      demo,
      createdBy,
      {
        pool_type: 'Planning',
        title: `${industries[industry].name} ${region}`,
        client_ids: clients
          .filter(isPlannedHere)
          .slice(0, 4)
          .map(({ id }) => id),
        role_ids: roles.filter((role) => role.industry === industry).map(({ id }) => id),
      },
      workers.filter(isPlannedHere).slice(0, 25),
    )
  })
  // The first worker is a member in any case and stays out of the draw, which prevents a double
  // membership.
  const regulars = demo.random.sample(workers.slice(1), 15)
  const core = addPool(demo, createdBy, { pool_type: 'Workers', title: 'Vaste kern' }, [
    ...workers.slice(0, 1),
    ...regulars,
  ])
  // Planning pools go first: a caller that takes the first element gets the core pool only if no
  // region had a client.
  return [...planning, core]
}

/** The workers that clients like to see back, and those that they don't. */
export function addClientPools(
  demo: Demo,
  clients: readonly DemoClient[],
  workers: readonly DemoWorker[],
  createdBy: User,
): void {
  const { database, random } = demo
  const known = groupBy(database.all('relationships'), ({ client_id }) => client_id)
  // Clients at index 0, 3, 6 and so on get both pools; the others get none.
  for (const client of clients.filter((_, index) => index % 3 === 0)) {
    // A client without relationships gives undefined here, which makes an empty set, so its
    // favorites pool has no members.
    const acquainted = new Set<RecordId>(known[client.id]?.map(({ worker_id }) => worker_id))
    const own = { client_ids: [client.id] }
    const favorites = workers.filter(({ id }) => acquainted.has(id)).slice(0, 4)
    addPool(demo, createdBy, { ...own, pool_type: 'Favorites', title: null }, favorites)
    // Candidates work in the client's own industry and region but have no relationship with it, so
    // no one is both favorite and blacklisted. The condition on id keeps the first worker off
    // every blacklist.
    const strangers = workers.filter(
      ({ id, industry, region }) =>
        !acquainted.has(id) && industry === client.industry && region === client.region && id > 1,
    )
    addPool(demo, createdBy, { ...own, pool_type: 'Blacklist', title: null }, random.sample(strangers, 1))
  }
}

/** Two requests for availability of the coming weeks; the first workers have answered. */
export function addAvailabilityRequests(
  { database, today }: Demo,
  pools: readonly Pool[],
  workers: readonly DemoWorker[],
  createdBy: User,
): void {
  const askedAt = atTime(addDays(today, -3), '09:00')
  const [pool] = pools
  const toPool = pool
    ? database.all('poolMembers').flatMap(({ pool_id, worker_id }) => (pool_id === pool.id ? worker_id : []))
    : []
  const toList = workers.slice(0, 8).map(({ id }) => id)
  // A null pool id marks the request sent to a loose list of workers. The pool is asked about days
  // 7 through 20, two weeks, and the list about days 7 through 13, one week.
  for (const [poolId, recipients] of [[pool?.id ?? null, toPool] as const, [null, toList] as const]) {
    const request = database.insert('availabilityRequests', {
      created_at: askedAt,
      updated_at: askedAt,
      pool_id: poolId,
      shift_type_set_id: database.all('shiftTypeSets')[0]?.id ?? null,
      from_date: addDays(today, 7),
      through_date: addDays(today, poolId ? 20 : 13),
      created_by_user_id: createdBy.id,
    })
    // The second, fifth, eighth recipient and so on have answered, the evening before last; the
    // rest are still open.
    for (const [index, worker_id] of recipients.entries()) {
      database.insert('availabilityRequestRecipients', {
        created_at: askedAt,
        availability_request_id: request.id,
        worker_id,
        responded_at: index % 3 === 1 ? atTime(addDays(today, -2), '20:10') : null,
      })
    }
  }
}
