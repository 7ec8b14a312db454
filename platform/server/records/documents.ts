/*
 * Turns records into JSON:API answers, with the related records that the request asks for in
 * "include". A writer is made for one answer: it writes a record, walks the include tree from
 * there, and gathers what it meets in a map that the whole answer shares. That map fills up while
 * records are written, so it can be read only after the last write. Each related record passes the
 * access check before it is linked, and attributes are written from what access presents.
 */
import type { JsonApiDocument, JsonApiResource } from '@/core/api/jsonApi'
import type { PlatformRecord } from '@/core/store/record'
import { type Answer, json } from '../http/answers'
import { refuse } from '../http/refusal'
import { type Page, queryRecords, type Source } from './query'
import { createRelationReader, findRelation, isToMany, type RelatedRecord } from './relations'
import { modelOf, type ResourceName, toSnakeCase } from './resourceNames'

/** Relations to include, each with those to include below it. */
type IncludeTree = Map<string, IncludeTree>

function parseIncludes(text: string | null): IncludeTree {
  const root: IncludeTree = new Map()
  for (const path of text?.split(',').filter(Boolean) ?? []) {
    let tree = root
    for (const name of path.split('.')) {
      // Paths with the same beginning share a branch: "location.client,location.changes" gives one
      // location with two branches below it.
      const inner: IncludeTree = tree.get(name) ?? new Map()
      tree.set(name, inner)
      tree = inner
    }
  }
  return root
}

/**
 * The record is spread last, so a $model of its own would win from the one derived here.
 */
const withModel = (resource: ResourceName, record: PlatformRecord): PlatformRecord => ({
  $model: modelOf(resource),
  ...record,
})

function createWriter({ database, access, query }: Source) {
  const readRelated = createRelationReader(database)
  const included = new Map<string, JsonApiResource>()
  // Keyed by the tree node itself, not by its name, since the same relation name can stand at
  // several places with different branches below.
  const expanded = new Map<IncludeTree, Set<string>>()

  /** False when the record was met at this place of the include tree before. */
  function isFirstVisit(tree: IncludeTree, key: string): boolean {
    const keys = expanded.get(tree) ?? new Set()
    expanded.set(tree, keys)
    // The left size is read before the key is added: a new key gives 0 !== 1, a repeated one 1 !==
    // 1.
    return keys.size !== keys.add(key).size
  }

  function writeResource({ resource, record }: RelatedRecord): JsonApiResource & { type: string } {
    const type = toSnakeCase(resource)
    const { id, ...attributes } = access.present(resource, withModel(resource, record))
    const fields = query.get(`fields[${type}]`)?.split(',')
    return {
      type,
      id,
      attributes: fields
        ? Object.fromEntries(Object.entries(attributes).filter(([name]) => fields.includes(name)))
        : attributes,
    }
  }

  function include(target: JsonApiResource, { resource, record }: RelatedRecord, tree: IncludeTree): void {
    for (const [name, inner] of tree) {
      const relation = findRelation(resource, name)
      if (!relation) throw refuse(400, `${modelOf(resource)} has no relation "${name}" to include.`)
      // its lines stand in every declaration already
      if (relation.type === 'inside' && relation.resource === 'declarationComponents' && !inner.size) continue
      const links = readRelated(relation, record)
        .filter((related) => access.canSee(related.resource, related.record))
        .map((related) => {
          const type = toSnakeCase(related.resource)
          const key = `${type}/${related.record.id}`
          // A record met along several paths is written once, and its relationships from those
          // paths gather on that one object. It is stored before going deeper, so a location comes
          // before its client in the answer.
          const linked = included.get(key) ?? writeResource(related)
          included.set(key, linked)
          if (isFirstVisit(inner, key)) include(linked, related, inner)
          return { type, id: related.record.id }
        })
      target.relationships ??= {}
      // A to-one relation without a visible record becomes null, an empty to-many relation an
      // empty list.
      target.relationships[relation.name] = { data: isToMany(relation) ? links : (links[0] ?? null) }
    }
  }

  const tree = parseIncludes(query.get('include'))
  return {
    included,
    write: (resource: ResourceName, record: PlatformRecord): JsonApiResource => {
      const written = writeResource({ resource, record })
      include(written, { resource, record }, tree)
      return written
    },
  }
}

/** One record, with what the request asks to include. */
export function answerRecord(
  source: Source,
  resource: ResourceName,
  record: PlatformRecord,
): Answer<JsonApiDocument> {
  const { included, write } = createWriter(source)
  const document: JsonApiDocument = { data: write(resource, record) }
  return json({ ...document, included: [...included.values()] })
}

/** A list, after the request's filter, sort and page, of those records that the user may see. */
export function answerList(
  source: Source,
  resource: ResourceName,
  records: readonly PlatformRecord[],
): Answer<JsonApiDocument> {
  const { access } = source
  // Comes before the filter and the paging, so that the totals don't count records that the user
  // can't see.
  const visible = records.filter((record) => access.canSee(resource, record))
  const page: Page = queryRecords(source, resource, visible)
  const { included, write } = createWriter(source)
  const data = page.records.map((record) => write(resource, record))
  return json({ data, included: [...included.values()], meta: { pagination: page.pagination } })
}
