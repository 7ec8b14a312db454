/*
 * Applies filter, search, sort and page to a list of records, and tests records against the
 * platform's own rules. Fields are reached through a path reader, which follows dotted paths
 * across relations and leaves out what the given access hides. A filter is compiled into one test
 * per record: scopes and paper conditions are answered here, the others by the condition compiler
 * that the app's filters use. queryRecords goes from filter to search to sort to page, so its
 * totals describe the narrowed list.
 */
import { compileCondition, compileFilter, type RecordPredicate } from '@/core/filter/evaluate'
import { type FilterCondition, type FilterQuery, isFilterQuery } from '@/core/filter/query'
import type { PlatformRecord } from '@/core/store/record'
import { simplifyText } from '@/core/text/simplifyText'
import { isObject } from '@/core/util/isObject'
import { readField } from '@/core/util/readField'
import { requiresStaffVerification } from '@/domain/documents/rules'
import type { Database } from '../../database'
import { modelClassOf } from '../../tables'
import { refuse } from '../http/refusal'
import type { Access } from './access'
import { createRelationReader, findRelation, isToMany, type RelatedRecord } from './relations'
import type { ResourceName } from './resourceNames'

type Owner = RelatedRecord
/** The value at a dotted path that may lead through related records; a list beyond a to-many relation. */
type PathReader = (record: PlatformRecord, path: string) => unknown

/** Reads what the user may see only: else a filter or a sort would tell the rest. */
export function createPathReader(database: Database, resource: ResourceName, access: Access): PathReader {
  const readRelated = createRelationReader(database)

  function read(owner: Owner, [name = '', ...rest]: string[]): unknown {
    const relation = findRelation(owner.resource, name)
    if (!relation) {
      // The name is a field, so the rest of the path leads into its value. Reading goes through
      // access.present, which makes a hidden field look the same as one that the record lacks.
      return rest.reduce(readField, readField(access.present(owner.resource, owner.record), name))
    }
    const values = readRelated(relation, owner.record)
      .filter((related) => access.canSee(related.resource, related.record))
      .map((related) => (rest.length ? read(related, rest) : related))
    // Lists are flattened at each to-many step, so a path through two of them still gives a single
    // flat list. A to-one relation without a visible record gives undefined.
    return isToMany(relation) ? values.flat() : values[0]
  }

  return (record, path) => read({ resource, record }, path.split('.'))
}

/**
 * Tells the end of a path that stops at a relation from a path that stops at a field value.
 */
export const isRelatedRecord = (value: unknown): value is RelatedRecord =>
  typeof value === 'object' && value !== null && 'resource' in value && 'record' in value

/** Conditions of the type "Scope" name a selection that only the platform can make. */
const scopes: Record<string, RecordPredicate | undefined> = {
  payable_or_discountable: (invoice) =>
    readField(invoice, 'payable_by_type') === 'App\\Models\\Worker' ||
    Number(readField(invoice, 'total_amount')) < 0,
}

/**
 * Dates are compared as text, which works for year-month-day. Both bounds count as valid days and
 * a missing bound is open: from 2024-06-01 without an end holds on 2024-06-01 and on each day
 * after.
 */
const isValidOn = (date: string, from: string | null | undefined, until: string | null | undefined) =>
  (!from || from <= date) && (!until || until >= date)

/**
 * A kind and number as they stand in a filter key: "documentType:5" gives kind documentType and
 * typeId 5.
 */
interface Paper {
  kind: string
  typeId: number
  /** Of the shift that the owner works. */
  shiftDate?: unknown
}

/** Whether the record has a valid document or signed contract of a type. */
function hasPaper(
  database: Database,
  { resource, record }: Owner,
  { kind, typeId, shiftDate }: Paper,
): boolean {
  const today = database.now().slice(0, 10)
  if (kind === 'documentType') {
    const modelType = resource === 'declarationComponents' ? '' : modelClassOf(resource)
    const type = database.find('documentTypes', typeId)
    // Such a type is judged on the day of the shift instead of today: a document valid until
    // 2024-06-15 fails for a shift on 2024-06-20, even if today is 2024-06-10. Without a shift
    // date, today counts after all.
    const isForShift = type?.settings.dateValidationType === 'ShiftDate' && typeof shiftDate === 'string'
    return database
      .all('documents')
      .some(
        (document) =>
          document.document_type_id === typeId &&
          document.model_type === modelType &&
          document.model_id === record.id &&
          !requiresStaffVerification({ type, verified_at: document.verified_at }) &&
          isValidOn(isForShift ? shiftDate : today, document.valid_from, document.valid_until),
      )
  }
  // A worker or client is its own party to the contract; other records name theirs in worker_id
  // and client_id. A contract that leaves a party open fits whoever stands there.
  const worker = resource === 'workers' ? record.id : readField(record, 'worker_id')
  const client = resource === 'clients' ? record.id : readField(record, 'client_id')
  return database
    .all('contracts')
    .some(
      (contract) =>
        contract.contract_type_id === typeId &&
        contract.signing_status === 'FullySigned' &&
        (!contract.worker_id || contract.worker_id === worker) &&
        (!contract.client_id || contract.client_id === client) &&
        isValidOn(today, contract.valid_from, contract.valid_through),
    )
}

const isNull = (value: unknown) => value === null || value === undefined

/** Filters mean what they mean in the app; the platform answers some conditions that the app can't. */
function createFilter(database: Database, resource: ResourceName, readPath: PathReader) {
  const valueTest = (condition: FilterCondition): ((value: unknown) => boolean) => {
    const { operator, type } = condition
    if (operator === 'IS NULL') return isNull
    if (operator === 'IS NOT NULL') return (value) => !isNull(value)
    // The compiled test reads a field called "value", so that one test serves whatever the path
    // has led to. The two null operators are settled before this and so ignore the condition's
    // type.
    const test = compileCondition({ ...condition, key: 'value' })
    // a text is looked for in all that a field holds, such as the addresses of a message
    const toText = (value: unknown) =>
      isObject(value) && !isRelatedRecord(value) ? JSON.stringify(value) : value
    return (value) => test({ value: type === 'Text' ? toText(value) : value })
  }

  const compile = (condition: FilterCondition): RecordPredicate => {
    const { key, value: wanted } = condition
    const type: string = condition.type
    if (type === 'Scope') {
      const scope = scopes[key]
      if (!scope) throw refuse(400, `Unknown scope: ${key}`)
      return scope
    }
    // "worker.documentType:5" splits into the path "worker", the kind and the number 5. Without a
    // path, as in "contractType:2", the record itself has to have the paper.
    const paperKey = /^(?:(.+)\.)?(documentType|contractType):(\d+)$/.exec(key)
    if (paperKey) {
      const [, path, kind = '', id] = paperKey
      return (record) => {
        const found = path ? readPath(record as PlatformRecord, path) : { resource, record }
        const shiftDate = resource === 'shifts' ? readField(record, 'date') : undefined
        const paper = { kind, typeId: Number(id), shiftDate }
        // One owner, a list of owners and none at all become one list here. With several owners,
        // one with the paper is enough.
        const has = [found].flat().some((owner) => isRelatedRecord(owner) && hasPaper(database, owner, paper))
        // A wanted value of false turns the question round and finds records without the paper. A
        // shift that has no worker passes then too, as nobody there has the paper.
        return has === (wanted !== false)
      }
    }
    const test = valueTest(condition)
    return (record) => {
      const value = readPath(record as PlatformRecord, key)
      // one of the related records must pass; lists of ids or keys are compared as a whole
      const isListOfValues = Array.isArray(value) && type !== 'Array' && type !== 'ModelId'
      return isListOfValues ? value.some(test) : test(value)
    }
  }

  return (query: FilterQuery): RecordPredicate => compileFilter(query, compile)
}

/**
 * For rules that must not depend on who asks: nothing is hidden and fields are read as stored.
 */
const seesEverything: Access = { canSee: () => true, present: (_, record) => record }

/** The test of a rule that the platform itself goes by, whoever asks. */
export const compileRule = (database: Database, resource: ResourceName, rule: FilterQuery): RecordPredicate =>
  createFilter(database, resource, createPathReader(database, resource, seesEverything))(rule)

function parseFilter(text: string): FilterQuery {
  try {
    const query: unknown = JSON.parse(text)
    // JSON that parses but isn't a filter falls through to the same refusal as text that doesn't
    // parse.
    if (isFilterQuery(query)) return query
  } catch {
    // told below
  }
  throw refuse(400, 'The filter cannot be read.')
}

/**
 * Digits inside a text count as numbers, so "Team 2" comes before "Team 10".
 */
const collator = new Intl.Collator('nl', { numeric: true })

function compareValues(first: unknown, second: unknown): number {
  // A missing value counts as the greater: missing against present gives 1 - 0, so it goes to the
  // back. Two missing ones are equal, and the next key decides.
  if (isNull(first) || isNull(second)) return Number(isNull(first)) - Number(isNull(second))
  if (typeof first === 'number' && typeof second === 'number') return first - second
  const text = (value: unknown) => (typeof value === 'object' ? JSON.stringify(value) : String(value))
  return collator.compare(text(first), text(second))
}

function sortRecords(records: PlatformRecord[], sort: string, readPath: PathReader): PlatformRecord[] {
  const keys = sort.split(',').filter(Boolean)
  // The values are read once per record up front, since a path may lead through relations and
  // sorting compares a record many times.
  const rows = records.map((record) => ({
    record,
    values: keys.map((key) => readPath(record, key.replace(/^-/, ''))),
  }))
  rows.sort((first, second) => {
    for (const [index, key] of keys.entries()) {
      const difference = compareValues(first.values[index], second.values[index])
      const isMissing = isNull(first.values[index]) || isNull(second.values[index])
      // A minus turns the order round except where a value is missing, so gaps stay at the end in
      // both directions: "-date" on 3, none and 8 gives 8, 3, none.
      if (difference) return key.startsWith('-') && !isMissing ? -difference : difference
    }
    return 0
  })
  return rows.map(({ record }) => record)
}

/**
 * Looks through nested objects and lists, but matches strings only; a number inside a record isn't
 * found. The text sought must have gone through simplifyText already, as the value does here.
 */
const holdsText = (value: unknown, text: string): boolean =>
  typeof value === 'string'
    ? simplifyText(value).includes(text)
    : typeof value === 'object' &&
      value !== null &&
      Object.values(value).some((part) => holdsText(part, text))

/** Each word has to stand somewhere in the record, or to be its number. */
const matchesSearch = (record: object, words: readonly string[]): boolean =>
  words.every((word) => String(readField(record, 'id')) === word.replace(/^#/, '') || holdsText(record, word))

/** What an answer is made of. */
export interface Source {
  database: Database
  access: Access
  query: URLSearchParams
}

export interface Page {
  records: PlatformRecord[]
  pagination: { total: number; count: number; per_page: number; current_page: number; total_pages: number }
}

/** Applies a request's list parameters: filter, search, sort and page. */
export function queryRecords(
  { access, database, query: parameters }: Source,
  resource: ResourceName,
  records: PlatformRecord[],
): Page {
  const readPath = createPathReader(database, resource, access)
  const filter = parameters.get('filter')
  const searchedWords = simplifyText(parameters.get('search') ?? '')
    .split(/\s+/)
    .filter(Boolean)
  const sort = parameters.get('sort')

  let found = records
  if (filter) found = found.filter(createFilter(database, resource, readPath)(parseFilter(filter)))
  if (searchedWords.length) {
    // Searches the record as presented, because a hit on a hidden field would give away what it
    // holds.
    found = found.filter((record) => matchesSearch(access.present(resource, record), searchedWords))
  }
  if (sort) found = sortRecords(found, sort, readPath)

  // An absent, zero or unreadable size means everything on one page. An empty list still gets size
  // 1, which keeps the division below from being by zero.
  const size = Math.max(1, Number(parameters.get('page[size]')) || found.length)
  const number = Math.max(1, Number(parameters.get('page[number]')) || 1)
  // With 3 records, size 2 and page 2 this is slice(2, 4): one record, on the second of 2 pages. A
  // page past the end comes out empty.
  const page = found.slice((number - 1) * size, number * size)
  return {
    records: page,
    pagination: {
      total: found.length,
      count: page.length,
      per_page: size,
      current_page: number,
      total_pages: Math.max(1, Math.ceil(found.length / size)),
    },
  }
}
