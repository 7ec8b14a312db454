/*
 * Asks the server for documents that end within a period and adds their types and owners to the
 * answer. The search is first turned into a list of filter conditions by a plain function, which
 * can be tested without rendering. Types are joined to the records before owners are looked up,
 * and the state of the query is returned along with the result.
 */
import { useMemo } from 'react'
import { daysFrom } from '@/core/dates/days'
import { type DateValue, toApiDate } from '@/core/dates/parse'
import type { FilterCondition, FilterQuery } from '@/core/filter/query'
import type { PlatformRecord } from '@/core/store/record'
import { toModelClass } from '@/domain/documents/modelClass'
import type { Document } from '@/domain/records/documents'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { useEnrichedModels } from '@/domain/store/enrichedModels'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { useDocumentOwners } from '../useModelDocuments'

/** One owner, or with true all of the kind. */
type OwnerChoice = Pick<PlatformRecord, 'id'> | RecordId | true | null

/**
 * Leaving an owner out, or null, adds no condition for that kind.
 */
export interface DocumentOwners {
  worker?: OwnerChoice
  client?: OwnerChoice
  location?: OwnerChoice
}

export interface ExpiringDocumentSearch extends DocumentOwners {
  /** By default today. */
  expiresAfter?: DateValue | null
  /** By default in 30 days. */
  expiresBefore?: DateValue | null
  /**
   * Empty or left out means documents of every type.
   */
  documentTypeIds?: readonly RecordId[] | null
}

const daysAhead = 30

/** The days that are looked at unless others are given. */
export const getUsualExpiry = (today: ApiDate) => ({
  expiresAfter: today,
  expiresBefore: daysFrom(today, daysAhead),
})

/**
 * Takes an id as well as a record: 7 and a record with id 7 give the same two conditions, one for
 * the kind and one for the id. The kind is always included, since a worker and a client may share
 * an id.
 */
function ownerConditions(model: string, owner: OwnerChoice | undefined): FilterCondition[] {
  if (owner === undefined || owner === null) return []
  const ofKind = { key: 'model_type', type: 'Text', operator: '=', value: toModelClass(model) } as const
  // All owners of the kind, so the id is left open.
  if (owner === true) return [ofKind]
  const id = typeof owner === 'number' ? owner : owner.id
  return [ofKind, { key: 'model_id', type: 'Number', operator: '=', value: id }]
}

/**
 * An empty list gives no condition at all, where an IN without values could match nothing.
 */
const typeConditions = (ids: readonly RecordId[]): FilterCondition[] =>
  ids.length ? [{ key: 'document_type_id', type: 'ModelId', operator: 'IN', values: [...ids] }] : []

/**
 * The order of the conditions is fixed, and the tests pick them by position.
 */
export function buildExpiryFilter(search: ExpiringDocumentSearch): FilterQuery {
  const { worker, client, location, documentTypeIds } = search
  // Each date falls back on its own. With today at 2026-01-01 and only a start of 2026-01-10
  // given, the end is still 2026-01-31, as it counts from today and not from that start.
  const usual = getUsualExpiry(toApiDate('Today'))
  const until = { key: 'valid_until', type: 'Date' } as const
  return {
    q: [
      { ...until, operator: '>=', value: toApiDate(search.expiresAfter || usual.expiresAfter) },
      { ...until, operator: '<=', value: toApiDate(search.expiresBefore || usual.expiresBefore) },
      { ...until, operator: 'IS NOT NULL' },
      ...typeConditions(documentTypeIds ?? []),
      ...ownerConditions('Worker', worker),
      ...ownerConditions('Client', client),
      ...ownerConditions('Location', location),
    ],
  }
}

const relations = { type: ['document_type_id', 'documentTypes'] } as const
const source = ['documents'] as const

/** The documents that end within some days, as the server knows them, with their types and owners. */
export function useExpiringDocuments(search: ExpiringDocumentSearch) {
  // The page is this large so that the documents come in one go, because the table sorts them on
  // the client.
  const query = useUpToDateApiQuery<Document>(
    '/resources/documents',
    { filter: buildExpiryFilter(search), pageSize: 100_000 },
    source,
  )
  const findOwner = useDocumentOwners()
  const typed = useEnrichedModels(query.records, relations, false)
  // Makes new objects instead of writing the owner onto the records that came from the query.
  const documents = useMemo(
    () => typed.map((document) => ({ ...document, model: findOwner(document) })),
    [typed, findOwner],
  )
  // The records of the query remain next to documents, but without type and owner; lists should
  // read documents.
  return { ...query, documents }
}

export type ExpiringDocument = ReturnType<typeof useExpiringDocuments>['documents'][number]
