import { toArray } from '../util/lists'
import { readField } from '../util/readField'
import type { PlatformRecord } from './record'
import { type RelationDefinition, relationSchema } from './relationSchema'

/** The records of one resource, in ascending order of id. */
export type RecordsById<Model = PlatformRecord> = ReadonlyMap<number, Model>

type RecordKey = string | number | undefined

/** What a relation finds under a key: one record, or the list of those that point at it. */
type RelationIndex = ReadonlyMap<RecordKey, PlatformRecord | PlatformRecord[]>

/** Keys compare as text, so that 12 and "12" are the same; an empty value is no key. */
function toRecordKey(value: unknown): RecordKey {
  if (typeof value === 'number') return value
  if (value === null || value === undefined || value === '') return undefined
  const number = Number(value)
  return Number.isNaN(number) ? String(value) : number
}

type FieldReader = (record: object) => unknown

function fieldReader(path: string): FieldReader {
  if (!path.includes('.')) return (record) => readField(record, path)
  const names = path.split('.')
  return (record) => names.reduce(readField, record)
}

/** By the key, or by each of the keys, that a record points with; what points at nothing is in no group. */
function groupRecords(records: RecordsById, keysOf: (record: PlatformRecord) => unknown) {
  const groups = new Map<RecordKey, PlatformRecord[]>()
  function add(record: PlatformRecord, value: unknown) {
    const key = toRecordKey(value)
    if (key === undefined) return
    const group = groups.get(key)
    if (group) group.push(record)
    else groups.set(key, [record])
  }
  for (const record of records.values()) {
    const keys = keysOf(record)
    if (Array.isArray(keys)) for (const key of keys) add(record, key)
    else add(record, keys)
  }
  return groups
}

/** The records of a related resource by the key under which a relation looks for them. */
function indexRelatedModels(records: RecordsById, relation: RelationDefinition): RelationIndex {
  const { type, name, ownerKey = 'id' } = relation
  const readForeignKey = fieldReader(relation.foreignKey)
  switch (type) {
    case 'belongsTo':
    case 'hasManyJson': {
      if (ownerKey === 'id') return records
      const readOwnerKey = fieldReader(ownerKey)
      return new Map(Array.from(records.values(), (record) => [toRecordKey(readOwnerKey(record)), record]))
    }
    case 'hasMany':
      return groupRecords(records, readForeignKey)
    case 'hasManyThrough':
      return records
    case 'belongsToManyJson':
      return groupRecords(records, (record) => {
        const ids = readForeignKey(record)
        return Array.isArray(ids) ? ids : undefined
      })
    default:
      throw new Error(`Unknown relationship type: ${type satisfies never} for ${name}`)
  }
}

/** Indexes are built when first looked into, and shared by all relations that look by the same fields. */
const indexes = new WeakMap<RecordsById, Map<string, RelationIndex>>()

function getIndex(records: RecordsById, relation: RelationDefinition): RelationIndex {
  const fields = `${relation.type} ${relation.foreignKey} ${relation.ownerKey}`
  const known = indexes.get(records) ?? new Map<string, RelationIndex>()
  const index = known.get(fields) ?? indexRelatedModels(records, relation)
  indexes.set(records, known.set(fields, index))
  return index
}

export type Related = PlatformRecord | PlatformRecord[] | undefined

/** The function that finds what a relation places on a record; undefined leaves the field as it is. */
export function createResolver(
  relation: RelationDefinition,
  records: RecordsById | undefined,
  pivots?: RecordsById,
): (owner: PlatformRecord) => Related {
  const { type, foreignKey, ownerKey = 'id', pivotKey } = relation
  const hasNoList = type === 'belongsTo' || type === 'hasManyJson'
  if (!records) return () => (hasNoList ? undefined : [])

  let index: RelationIndex | undefined
  const find = (value: unknown): Related => {
    const key = toRecordKey(value)
    if (key === undefined) return undefined
    index ??= getIndex(records, relation)
    return index.get(key)
  }
  const findAll = (keys: unknown[]) => keys.flatMap((key) => find(key) ?? [])
  const readForeignKey = fieldReader(foreignKey)
  const readOwnerKey = fieldReader(ownerKey)

  switch (type) {
    case 'belongsTo':
      return (owner) => find(readForeignKey(owner))
    case 'hasManyJson':
      return (owner) => findAll(toArray(readForeignKey(owner) ?? []))
    case 'hasMany':
      return (owner) => find(readOwnerKey(owner)) ?? []
    case 'belongsToManyJson':
      return (owner) => find(readOwnerKey(owner))
    case 'hasManyThrough': {
      if (!pivots || !pivotKey) return () => []
      const readPivotKey = fieldReader(pivotKey)
      let groups: ReturnType<typeof groupRecords> | undefined
      return (owner) => {
        groups ??= groupRecords(pivots, readForeignKey)
        return findAll((groups.get(toRecordKey(readOwnerKey(owner))) ?? []).map(readPivotKey))
      }
    }
  }
}

/** One relation to place on a record. */
export interface EnrichmentStep {
  relation: RelationDefinition
  /** How the related record is enriched in turn; lists hold stored records as they are. */
  nested?: EnrichmentPlan
}

export interface EnrichmentPlan {
  number: number
  steps: readonly EnrichmentStep[]
}

const plans = new Map<string, EnrichmentPlan>()

/** Plans with the same content are one object: a client is enriched the same way wherever it is found. */
function planRelations(resource: string, passed: readonly string[]): EnrichmentPlan | undefined {
  const relations = relationSchema[resource]?.filter((relation) => !passed.includes(relation.resource))
  if (!relations?.length) return undefined
  const steps = relations.map((relation): EnrichmentStep => {
    const target = relation.resource
    const isSingle = relation.type === 'belongsTo'
    return { relation, nested: isSingle ? planRelations(target, [...passed, target]) : undefined }
  })
  const content = steps.map(({ relation, nested }) => `${relation.name}:${nested?.number}`)
  const signature = [resource, ...content].join(' ')
  const plan = plans.get(signature) ?? { number: plans.size, steps }
  plans.set(signature, plan)
  return plan
}

const resourcePlans = new Map<string, EnrichmentPlan | undefined>()

/** The relations to place on a resource's records, followed until a resource would repeat on the way down. */
export function planEnrichment(resource: string): EnrichmentPlan | undefined {
  if (!resourcePlans.has(resource)) resourcePlans.set(resource, planRelations(resource, []))
  return resourcePlans.get(resource)
}
