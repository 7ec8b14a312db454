/*
 * Selects documents from the store and attaches the worker, client or location that owns each one.
 * The tests are plain conditions in selectDocuments, which needs no store and can be used on its
 * own. The hook runs that selection first and looks up owners only for what is left, recomputing
 * when the store's lists or a search value change.
 */
import { useMemo } from 'react'
import { useSyncResources } from '@/core/store/readers'
import type { PlatformRecord } from '@/core/store/record'
import { getModelTypeFromClass, toModelClass } from '@/domain/documents/modelClass'
import { isDocumentExpired, requiresStaffVerification } from '@/domain/documents/rules'
import type { Document } from '@/domain/records/documents'
import type { DocumentModelType } from '@/domain/records/enumKeys'
import type { Client, Location, Worker } from '@/domain/records/people'

/** A document with its owner. */
export interface ModelDocument extends Document {
  model?: Worker | Client | Location
}

/**
 * Each field narrows the result further, and a field that is absent, null or false leaves it as it
 * is.
 */
export interface ModelDocumentSearch {
  /** Only the documents of this record. */
  model?: Pick<PlatformRecord, 'id' | '$model'> | null
  modelType?: DocumentModelType
  /** Only those that staff have yet to look at. */
  unverified?: boolean
  exceptExpired?: boolean
  filter?: (document: Document) => boolean
}

/**
 * An id alone does not identify an owner, since a worker and a client can both have id 7; hence
 * the class is compared as well.
 */
export const selectDocuments = (
  documents: readonly Document[],
  { model, modelType, unverified, exceptExpired, filter }: ModelDocumentSearch,
): Document[] =>
  documents.filter(
    (document) =>
      (!model ||
        (document.model_type === toModelClass(model.$model ?? '') && document.model_id === model.id)) &&
      (!modelType || getModelTypeFromClass(document.model_type) === modelType) &&
      (!unverified || requiresStaffVerification(document)) &&
      (!exceptExpired || !isDocumentExpired(document)) &&
      (!filter || filter(document)),
  )

/**
 * Maps a model type to the store's list of its owners. The keys also decide which types are
 * accepted below.
 */
const ownerResources = { Worker: 'workers', Client: 'clients', Location: 'locations' } as const

/**
 * An own-property test, so inherited names such as toString do not pass as a type.
 */
const isOwnerType = (type: string): type is DocumentModelType => Object.hasOwn(ownerResources, type)

/** The store's documents that pass every given test, each with its owner. */
export function useModelDocuments({
  model,
  modelType,
  unverified,
  exceptExpired,
  filter,
}: ModelDocumentSearch = {}): ModelDocument[] {
  const { documents, workers, clients, locations } = useSyncResources(
    'documents',
    'workers',
    'clients',
    'locations',
  )
  // The search values are compared by identity: a filter written inline is a new function at each
  // render and makes this run again, so callers should keep it stable.
  return useMemo(() => {
    const owners = { workers, clients, locations }
    return selectDocuments(documents, { model, modelType, unverified, exceptExpired, filter }).map(
      (document) => {
        const type = getModelTypeFromClass(document.model_type)
        // Only documents that passed the selection get here, so one of another type throws only
        // when the search lets it through.
        if (!isOwnerType(type)) throw new Error(`Unsupported model type: ${document.model_type}`)
        // When the store lacks the owner, the document stays in the list with an undefined model.
        const owner = owners[ownerResources[type]].find(({ id }) => id === document.model_id)
        return { ...document, model: owner }
      },
    )
  }, [documents, workers, clients, locations, model, modelType, unverified, exceptExpired, filter])
}
