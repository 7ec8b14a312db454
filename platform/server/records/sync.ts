/*
 * Answers an app's request for records, with the full set or with what changed since an earlier
 * sync. Each answer leaves a sync point in memory, and the app gets its key as `queried_at`, to
 * send back as `since`. For staff with a known point, the changes follow from the database's
 * revision and the store rules of then and now; for others, from comparing the ids of then with
 * those visible now. An unknown or dropped point leads to the full set.
 */
import { randomUUID } from 'node:crypto'
import type { User } from '@/core/auth/user'
import { addMonths } from '@/core/dates/calendar'
import { toApiDate } from '@/core/dates/parse'
import type { PlatformRecord } from '@/core/store/record'
import type { Shift } from '@/domain/records/shifts'
import type { Database } from '../../database'
import { syncedTables, type TableName } from '../../tables'
import { json } from '../http/answers'
import { type Route, userRoute } from '../http/routing'
import { type Access, createAccess, describeWithheld } from './access'

/** What an app held after a sync: the ids by table. */
type Holdings = Map<TableName, ReadonlySet<number>>

/** Whether the store holds a record that its user may see. */
type StoreRule = (table: TableName, record: PlatformRecord) => boolean

interface SyncPoint {
  revision: number
  /** As it was then: shifts grow too old for it. */
  isForStore: StoreRule
  /** Only of workers and clients: what they may see changes with records that they don't hold. */
  holdings?: Holdings
  /** What their records were without. */
  withheld?: string
}

type Resources = Partial<Record<TableName, PlatformRecord[]>>

const mostPoints = 500

/** By database, and then by the text that the app sends back as `since`. An unknown text means a full set. */
const points = new WeakMap<Database, Map<string, SyncPoint>>()

function pointsOf(database: Database): Map<string, SyncPoint> {
  const known = points.get(database) ?? new Map<string, SyncPoint>()
  points.set(database, known)
  return known
}

function rememberPoint(database: Database, point: SyncPoint): string {
  const queriedAt = `${database.now()} ${randomUUID()}`
  const known = pointsOf(database)
  known.set(queriedAt, point)
  // A Map keeps insertion order, so the first key is the oldest point. Each call adds one point
  // and drops at most one, which holds the count at 500; whoever still has the dropped text gets a
  // full set next time.
  const [oldest] = known.keys()
  if (known.size > mostPoints && oldest) known.delete(oldest)
  return queriedAt
}

/**
 * Keeps the id, the model and a deletion moment, so no other content goes along once a user may
 * not see the record. A record that merely dropped out of sight has no `deleted_at`, hence the
 * fallbacks.
 */
const removed = (record: PlatformRecord): PlatformRecord => ({
  id: record.id,
  $model: record.$model,
  deleted_at: record.deleted_at ?? record.updated_at ?? record.created_at,
})

/**
 * The store holds no messages of others. That of staff holds no shifts of over a month ago either, nor the hours
 * declared for those and the responses to them.
 */
function createStoreRule(database: Database, user: User): StoreRule {
  const firstDate = user.type === 'Staff' ? toApiDate(addMonths(database.now(), -1)) : ''
  return (table, record) => {
    if (table === 'messages') return 'user_id' in record && record.user_id === user.id
    if (table === 'shifts') return (record as Shift).date >= firstDate
    // Records without a `shift_id`, or whose shift isn't found, stay in the store.
    const shift = 'shift_id' in record && database.find('shifts', Number(record.shift_id))
    return !shift || shift.date >= firstDate
  }
}

function visibleRecords(
  database: Database,
  access: Access,
  isForStore: StoreRule,
  table: TableName,
): PlatformRecord[] {
  const records: PlatformRecord[] = database.all(table)
  return records.filter((record) => isForStore(table, record) && access.canSee(table, record))
}

function changesForStaff(
  database: Database,
  access: Access,
  isForStore: StoreRule,
  since: SyncPoint,
): Resources {
  const changed = syncedTables.map((table) => {
    const changes: PlatformRecord[] = database.changedSince(table, since.revision)
    const live: PlatformRecord[] = database.all(table)
    // Growing too old is no change to a record, so live records outside today's rule are added to
    // the changed ones. The filter below then applies the rule of the last sync, so that what was
    // too old by then isn't sent as removed again.
    const records = [...changes, ...live.filter((record) => !isForStore(table, record))]
    const rows = records
      .filter((record) => since.isForStore(table, record))
      .map((record) => {
        const isVisible = !record.deleted_at && isForStore(table, record) && access.canSee(table, record)
        return isVisible ? access.present(table, record) : removed(record)
      })
    return [table, rows] as const
  })
  return Object.fromEntries(changed.filter(([, rows]) => rows.length))
}

function changesInHoldings(
  database: Database,
  access: Access,
  since: SyncPoint & { holdings: Holdings },
  visible: ReadonlyMap<TableName, PlatformRecord[]>,
): Resources {
  const resources: Resources = {}
  for (const [table, records] of visible) {
    const held = since.holdings.get(table) ?? new Set()
    const changed = new Set(database.changedSince(table, since.revision).map(({ id }) => id))
    const ids = new Set(records.map(({ id }) => id))
    // With 1, 2 and 3 held, 2, 3 and 4 visible and 3 changed, this sends 3 and 4 in full and 1 as
    // removed; 2 is left out.
    const rows = [
      ...records
        .filter(({ id }) => changed.has(id) || !held.has(id))
        .map((one) => access.present(table, one)),
      ...[...held].filter((id) => !ids.has(id)).map((id) => removed({ id, deleted_at: database.now() })),
    ]
    if (rows.length) resources[table] = rows
  }
  return resources
}

export const syncRoutes: Route[] = [
  userRoute('GET /sync', ({ agency: { database }, query, user }) => {
    const access = createAccess(database, user)
    const since = query.get('since')
    // Looked up before `rememberPoint`, which may drop this very point as the oldest.
    const last = since ? pointsOf(database).get(since) : undefined
    const { revision } = database
    const isForStore = createStoreRule(database, user)

    if (user.type === 'Staff' && last) {
      const resources = changesForStaff(database, access, isForStore, last)
      const queried_at = rememberPoint(database, { revision, isForStore })
      return json({ resources, meta: { queried_at, since } })
    }

    const visible = new Map(
      syncedTables.map((table) => [table, visibleRecords(database, access, isForStore, table)]),
    )
    const holdings =
      user.type === 'Staff'
        ? undefined
        : new Map([...visible].map(([table, records]) => [table, new Set(records.map(({ id }) => id))]))
    const withheld = describeWithheld(database, user)
    const queried_at = rememberPoint(database, { revision, isForStore, holdings, withheld })
    // `changesInHoldings` passes over held records that didn't change, so when something else is
    // withheld than before, a full set has to replace them.
    if (last?.holdings && last.withheld === withheld) {
      const resources = changesInHoldings(database, access, { ...last, holdings: last.holdings }, visible)
      return json({ resources, meta: { queried_at, since } })
    }
    const resources = Object.fromEntries(
      [...visible].map(([table, records]) => [table, records.map((record) => access.present(table, record))]),
    )
    return json({ resources, meta: { queried_at, since: null } })
  }),
]
