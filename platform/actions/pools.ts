/*
 * Creates, edits and deletes pools of workers, and adds or removes their members. A pool is a
 * record in `pools`, with its members as separate records in `poolMembers`. Creating and editing
 * pass through readPool, which checks the input before anything is written. Changes of members run
 * through setMembers, which brings the records in line with a complete list of workers. Deleting a
 * pool first makes sure that no shift still depends on it.
 */
import { difference } from 'es-toolkit/array'
import { isEqual } from 'es-toolkit/predicate'
import { z } from 'zod'
import type { ClientPoolType } from '@/domain/actions/pools'
import { PoolType } from '@/domain/enums/people'
import { poolTypeKeys } from '@/domain/records/enumKeys'
import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { needsWorkers } from '@/domain/shifts/alertableShifts'
import { getAudiencePoolId } from '@/domain/shifts/rules'
import { invalidFields, refuse } from '../server/http/refusal'
import { answerRecord } from '../server/records/documents'
import { sourceOf } from '../server/records/resources'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'
import { describeShift } from './bookingRules'

const ids = z.array(z.number())

const poolFields = z.object({
  pool_type: z.enum(poolTypeKeys),
  title: z.string().nullish(),
  worker_ids: ids,
  client_ids: ids.nullish(),
  location_ids: ids.nullish(),
  role_ids: ids.nullish(),
})

type PoolFields = z.infer<typeof poolFields>

/** Refuses what was deleted after it was chosen: the form shows it by its number. */
function requireExisting(
  { database }: ActionContext,
  table: 'clients' | 'locations' | 'roles' | 'workers',
  chosen: { readonly [field: string]: readonly RecordId[] | null },
): void {
  // The key in `chosen` becomes the field of the error, so callers pass a list under the name that
  // the form uses. A null list has nothing to check.
  for (const [field, ids] of Object.entries(chosen)) {
    const gone = ids?.find((id) => !database.find(table, id))
    if (gone) throw invalidFields({ [field]: `#${gone} is intussen verwijderd. Haal #${gone} weg.` })
  }
}

function readPool({ pool_type, title, worker_ids, ...validity }: PoolFields, context: ActionContext) {
  const { requiresTitle, canHaveFilter } = PoolType.enum[pool_type]
  if (requiresTitle && !title?.trim()) throw invalidFields({ title: 'Vul een titel in.' })
  // A type without filters gets null even if lists were sent, so no limits linger when a pool
  // changes type. For a type with filters an empty list stays an empty list.
  const limits = (list: RecordId[] | null | undefined) => (canHaveFilter && list) || null
  const pool = {
    pool_type,
    title,
    client_ids: limits(validity.client_ids),
    location_ids: limits(validity.location_ids),
    role_ids: limits(validity.role_ids),
  }
  // Taken from the pool and not from the request: a list that was dropped above can't cause a
  // refusal.
  const { client_ids, location_ids, role_ids } = pool
  requireExisting(context, 'clients', { client_ids })
  requireExisting(context, 'locations', { location_ids })
  requireExisting(context, 'roles', { role_ids })
  // Members aren't part of the returned record, but checking them here refuses a deleted worker
  // under worker_ids before the pool is written.
  requireExisting(context, 'workers', { worker_ids })
  return pool
}

const listMembers = ({ database }: ActionContext, pool: Pool) =>
  database.all('poolMembers').filter(({ pool_id }) => pool_id === pool.id)

/** The favourites or the blacklist that are kept for a client, or for one of its locations; made when there are none. */
function requireClientPool(
  context: ActionContext,
  pool_type: ClientPoolType,
  client_id: RecordId,
  location_id: RecordId | null | undefined,
): Pool {
  const { database } = context
  const client = requireRecord(context, 'clients', client_id)
  const location = location_id ? requireRecord(context, 'locations', location_id) : undefined
  if (location && location.client_id !== client.id) {
    throw invalidFields({ location_id: 'Kies een locatie van deze klant.' })
  }
  const owner = location
    ? { client_ids: null, location_ids: [location.id] }
    : { client_ids: [client.id], location_ids: null }
  // The match is exact: for client 1 a pool with client_ids [1, 2], or one that is limited to
  // roles, doesn't count. Missing lists are made null first, as isEqual tells undefined from null.
  const isOwn = (pool: Pool) =>
    pool.pool_type === pool_type &&
    !pool.role_ids?.length &&
    isEqual({ client_ids: pool.client_ids ?? null, location_ids: pool.location_ids ?? null }, owner)
  return database.all('pools').find(isOwn) ?? database.insert('pools', { pool_type, title: null, ...owner })
}

/** Who stays in the pool keeps the record that tells since when. */
function setMembers(context: ActionContext, pool: Pool, workerIds: readonly RecordId[]) {
  const { database, user } = context
  // workerIds is the whole membership, not an addition: with members 1 and 2 and the list [2, 3],
  // worker 1 is removed, 2 is left untouched and 3 is inserted.
  const members = listMembers(context, pool)
  for (const { id, worker_id } of members) {
    if (!workerIds.includes(worker_id)) database.remove('poolMembers', id)
  }
  const present = members.map(({ worker_id }) => worker_id)
  // difference keeps repeats from its first list, so the set prevents a double member when a new
  // worker is listed twice.
  for (const id of new Set(difference(workerIds, present))) {
    const worker_id = requireRecord(context, 'workers', id).id
    database.insert('poolMembers', { pool_id: pool.id, worker_id, created_by_user_id: user.id })
  }
}

/** Refuses while shifts are offered to the pool only: nobody could find them any more. */
function requireNoOwnShifts(context: ActionContext, pool: Pool): void {
  const isOwn = (shift: Shift) => shift.flow_preset !== 'Planner' && getAudiencePoolId(shift) === pool.id
  // Sorted by start, so the message describes the first shift that still needs workers and counts
  // the rest: three shifts give ‘en nog 2 andere’.
  const [next, ...others] = context.database
    .all('shifts')
    .filter((shift) => isOwn(shift) && needsWorkers(shift, context.now))
    .sort((one, other) => one.starts_at.localeCompare(other.starts_at))
  if (!next) return
  const rest = others.length ? ` en nog ${others.length} andere` : ''
  const shifts = `${describeShift(context, next)}${rest}`
  const text = `Alleen deze pool ziet de ${shifts}. Kies daar eerst iets anders bij ‘Zichtbaar voor’.`
  throw refuse(422, text)
}

const clientPoolTypes: readonly ClientPoolType[] = ['Favorites', 'Blacklist']

export const poolActions: ActionTable = {
  create_pool: defineAction(['Staff'], poolFields, (fields, context) => {
    const pool = context.database.insert('pools', readPool(fields, context))
    setMembers(context, pool, fields.worker_ids)
    return answerRecord(sourceOf(context), 'pools', pool)
  }),
  edit_pool: defineAction(['Staff'], poolFields.extend({ id: z.number() }), ({ id, ...fields }, context) => {
    const pool = requireRecord(context, 'pools', id)
    context.database.update('pools', pool.id, readPool(fields, context))
    setMembers(context, pool, fields.worker_ids)
  }),
  delete_pool: defineAction(['Staff'], z.object({ id: z.number() }), ({ id }, context) => {
    const { database } = context
    const pool = requireRecord(context, 'pools', id)
    // Must come before the removals, as it throws while shifts still need the pool.
    requireNoOwnShifts(context, pool)
    for (const member of listMembers(context, pool)) database.remove('poolMembers', member.id)
    database.remove('pools', pool.id)
  }),
  add_workers_to_pool: defineAction(
    ['Staff'],
    z.object({
      client_id: z.number(),
      location_id: z.number().nullable(),
      pool_type: z.enum(clientPoolTypes),
      worker_ids: ids.min(1, 'Kies wie je toevoegt.'),
    }),
    ({ pool_type, client_id, location_id, worker_ids }, context) => {
      const pool = requireClientPool(context, pool_type, client_id, location_id)
      const present = listMembers(context, pool).map(({ worker_id }) => worker_id)
      // setMembers drops whoever isn't listed, so the present members go along with the new ones.
      // Adding someone who is already in changes nothing.
      setMembers(context, pool, [...present, ...worker_ids])
    },
  ),
  remove_workers_from_pool: defineAction(
    ['Staff'],
    z.object({ pool_id: z.number(), worker_ids: ids.min(1) }),
    ({ pool_id, worker_ids }, context) => {
      const pool = requireRecord(context, 'pools', pool_id)
      const present = listMembers(context, pool).map(({ worker_id }) => worker_id)
      // Workers who aren't in the pool are ignored: what remains is part of the present list, so
      // this call adds nobody.
      setMembers(context, pool, difference(present, worker_ids))
    },
  ),
}
