/*
 * Serves the records of the platform over HTTP: listing, reading, creating, changing and deleting,
 * plus two fixed catalogues for staff. The resource in the path selects the table, and writeRules
 * says who may write it and how. A write first passes its checks, each of which throws a refusal,
 * and only then touches the database inside writeAs. Creating and changing answer with the stored
 * record.
 */
import type { UserType } from '@/core/auth/user'
import type { PlatformRecord } from '@/core/store/record'
import { communicableEvents } from '../../data/settings/communicableEvents'
import { schedulableActions } from '../../data/settings/schedulableActions'
import type { Database } from '../../database'
import type { TableName, TableRecords } from '../../tables'
import { type Answer, done, json } from '../http/answers'
import { forbidden, invalidFields, notFound, refuse } from '../http/refusal'
import { type Route, type UserContext, userRoute } from '../http/routing'
import { writeAs } from '../writing'
import { createAccess } from './access'
import { answerList, answerRecord } from './documents'
import { requireUnused } from './references'
import { relationsOf } from './relations'
import { findResource, type ResourceName, recordsOf } from './resourceNames'
import { type Fields, orderedTables, type WriteRule, writeRules } from './writeRules'

/** What the answer's writer needs of a request. */
export const sourceOf = ({ agency, query, user }: UserContext) => ({
  database: agency.database,
  access: createAccess(agency.database, user),
  query,
})

function requestedResource({ parameters }: UserContext): ResourceName {
  const resource = findResource(parameters.resource)
  if (!resource) throw notFound(`No such resource: ${parameters.resource}`)
  return resource
}

/**
 * Searches recordsOf and not a table, since lines of declarations can be asked for too. A record
 * that the user may not see gives the same answer as one that doesn't exist.
 */
function findRecord(context: UserContext, resource: ResourceName): PlatformRecord {
  const { access, database } = sourceOf(context)
  const id = Number(context.parameters.id)
  const record = recordsOf(database, resource).find((one) => one.id === id)
  if (!record || !access.canSee(resource, record)) throw notFound()
  return record
}

function permittedWrite(
  context: UserContext,
  kind: 'create' | 'update' | 'remove',
): { table: TableName; rule: WriteRule } {
  const table = requestedResource(context)
  const rule = table === 'declarationComponents' ? undefined : writeRules[table]
  const allowed: readonly UserType[] | undefined = rule?.[kind]
  // A table without rules, or with none for this kind of write, is refused to everyone with 405; a
  // user of the wrong type is told it is forbidden. Lines of declarations are only written as part
  // of their declaration's table, and naming them here also narrows the type to a table.
  if (table === 'declarationComponents' || !rule || !allowed) {
    throw refuse(405, `${context.parameters.resource} cannot be written this way.`)
  }
  if (!allowed.includes(context.user.type)) throw forbidden()
  return { table, rule }
}

/**
 * Looks inside lists and objects: [], {} and { nl: ' ' } are empty, while 0 and false are filled
 * in.
 */
const isEmpty = (value: unknown): boolean =>
  typeof value === 'object' && value !== null
    ? Object.values(value).every(isEmpty)
    : value === undefined || value === null || String(value).trim() === ''

/** Forms send whole records, related ones included, and custom attributes apart. */
function readFields(table: TableName, body: unknown): Fields {
  if (typeof body !== 'object' || body === null) throw refuse(400, 'The request has no record in its body.')
  const { custom_attributes, ...fields } = body as Fields
  const own = ['id', '$model', 'created_at', 'updated_at', 'deleted_at', 'created_by_user_id']
  // A related record goes by its relation's name, but its key stays: "worker" is dropped and
  // worker_id is kept. Names of nested records, such as the components of a declaration, are
  // dropped as well.
  const dropped = new Set([...own, ...relationsOf(table).map(({ name }) => name)])
  // The prefix keeps custom attributes from bringing back a field that was dropped, such as id.
  // They are merged last and win from a plain field of the same name.
  const custom = Object.entries(custom_attributes ?? {}).filter(([name]) => name.startsWith('custom_'))
  return Object.fromEntries([...Object.entries(fields).filter(([name]) => !dropped.has(name)), ...custom])
}

function requireFields({ required = [] }: WriteRule, record: Fields): void {
  const missing = required.filter((name) => isEmpty(record[name]))
  if (missing.length) throw invalidFields(Object.fromEntries(missing.map((name) => [name, 'Vul dit in.'])))
}

type OrderedTable = (typeof orderedTables)[number]

/** Puts a new record after all others. */
export const lastInOrder = (database: Database, table: OrderedTable) => ({
  sort_order: Math.max(0, ...database.all(table).map(({ sort_order }) => sort_order)) + 1,
})

function createResource(context: UserContext) {
  const { agency, body, user } = context
  const { database } = agency
  const { table, rule } = permittedWrite(context, 'create')
  const sent = readFields(table, body)
  // Only ordered tables get a place: after 1, 2 and 5 a new record gets 6, and in an empty table
  // 1. A sort_order in the fields replaces it, whereas the creator is set last and can't be sent
  // along.
  const ordered = orderedTables.find((name) => name === table)
  const fields = {
    ...(ordered && lastInOrder(database, ordered)),
    ...(rule.complete?.(sent, { database, user }) ?? sent),
    created_by_user_id: user.id,
  }
  // Comes after the rule has completed the fields, so what it fills in needn't be sent.
  requireFields(rule, fields)
  // the form's data as it is: the screens' schemas decide what a record holds
  const record = writeAs(context, () => database.insert(table, fields as never))
  return answerRecord(sourceOf(context), table, record)
}

function updateResource(context: UserContext) {
  const { agency, body, user } = context
  const { database } = agency
  const { table, rule } = permittedWrite(context, 'update')
  // The guard judges the record as it is stored, before anything from the body is looked at.
  const before = findRecord(context, table)
  rule.guard?.(before, user)
  const sent = readFields(table, body)
  const fields = rule.complete?.(sent, { database, user, before }) ?? sent
  // Checks the record as it will be: a field left out of the body keeps its stored value and
  // passes, but one that is sent empty is refused. This lets PUT and PATCH share the function.
  requireFields(rule, { ...before, ...fields })
  const record = writeAs(context, () =>
    database.update(table, before.id, fields as Partial<TableRecords[TableName]>),
  )
  return answerRecord(sourceOf(context), table, record)
}

/** What the platform itself knows, for the staff's settings. */
function answerCatalogue(
  { user }: UserContext,
  type: string,
  entries: readonly { id: string | number }[],
): Answer {
  if (user.type !== 'Staff') throw forbidden()
  return json({ data: entries.map(({ id, ...attributes }) => ({ type, id, attributes })) })
}

export const resourceRoutes: Route[] = [
  userRoute('GET /communicable_events', (context) =>
    answerCatalogue(context, 'communicable_events', communicableEvents),
  ),
  userRoute('GET /schedulable_actions', (context) =>
    answerCatalogue(
      context,
      'schedulable_actions',
      schedulableActions.map((action) => ({ id: action.name, ...action })),
    ),
  ),
  userRoute('GET /resources/:resource', (context) => {
    const resource = requestedResource(context)
    return answerList(sourceOf(context), resource, recordsOf(context.agency.database, resource))
  }),
  userRoute('GET /resources/:resource/:id(\\d+)', (context) => {
    const resource = requestedResource(context)
    return answerRecord(sourceOf(context), resource, findRecord(context, resource))
  }),
  userRoute('POST /resources/:resource', createResource),
  userRoute('PUT /resources/:resource/:id(\\d+)', updateResource),
  userRoute('PATCH /resources/:resource/:id(\\d+)', updateResource),
  userRoute('DELETE /resources/:resource/:id(\\d+)', (context) => {
    const { table, rule } = permittedWrite(context, 'remove')
    const record = findRecord(context, table)
    rule.guard?.(record, context.user)
    // Must come before the writing: it throws when other records still rely on this one, and then
    // nothing has been removed.
    requireUnused(context.agency.database, table, record)
    writeAs(context, () => {
      // What has to go along is handled while the record itself is still in the database.
      rule.removeWith?.(record, context.agency)
      context.agency.database.remove(table, record.id)
    })
    return done
  }),
]
