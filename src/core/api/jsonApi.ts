/** A record as screens use it: its id, its attributes and its relations, resolved. */
export interface ModelRecord {
  id: number
  // biome-ignore lint/suspicious/noExplicitAny: the fields are those of the record type that the caller asks for
  [field: string]: any
}

interface Linkage {
  type: string
  id: number | string
}

export interface JsonApiResource {
  type?: string
  id?: number | string
  attributes?: Record<string, unknown>
  relationships?: Record<string, { data?: Linkage | Linkage[] | null }>
}

export interface JsonApiDocument {
  data: JsonApiResource | JsonApiResource[]
  included?: JsonApiResource[]
  meta?: Record<string, unknown>
}

type ResourceIndex = ReadonlyMap<string, JsonApiResource>

/** The records of one document by type and id; null while a record is still being read. */
type RecordCache = Map<string, ModelRecord | null>

const keyOf = ({ type, id }: JsonApiResource | Linkage) => `${type}/${id}`

const isNestedModel = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value) && '$model' in value

/** The format writes ids as texts, while all that refers to a record does so by its number. */
const readId = (id: JsonApiResource['id']) =>
  typeof id === 'string' && /^[1-9]\d*$/.test(id) ? Number(id) : id

function readLinkage(linkage: Linkage, index: ResourceIndex, cache: RecordCache): ModelRecord | null {
  const key = keyOf(linkage)
  const cached = cache.get(key)
  if (cached !== undefined) return cached
  const resource = index.get(key)
  if (!resource) return null
  cache.set(key, null)
  const record = deserializeRecord(resource, index, cache)
  cache.set(key, record)
  return record
}

function deserializeRecord(resource: JsonApiResource, index: ResourceIndex, cache: RecordCache): ModelRecord {
  // a copy of all attributes at once: of a long list each field would cost as much as its reading
  const record: Record<string, unknown> =
    'id' in resource ? { id: readId(resource.id), ...resource.attributes } : { ...resource.attributes }
  for (const name in record) {
    const value = record[name]
    if (isNestedModel(value)) record[name] = deserializeRecord({ attributes: value }, index, cache)
  }
  for (const [name, { data }] of Object.entries(resource.relationships ?? {})) {
    if (Array.isArray(data)) record[name] = data.map((linkage) => readLinkage(linkage, index, cache))
    else record[name] = data ? readLinkage(data, index, cache) : null
  }
  return record as ModelRecord
}

export function deserializeDocument(body: unknown): ModelRecord[] {
  try {
    const { data, included = [] } = body as JsonApiDocument
    const index = new Map(included.map((resource) => [keyOf(resource), resource]))
    const cache: RecordCache = new Map()
    return (Array.isArray(data) ? data : [data]).map((resource) => deserializeRecord(resource, index, cache))
  } catch (error) {
    throw new Error(`Error deserializing model: ${error instanceof Error ? error.message : error}`)
  }
}
