/*
 * Joins the store's documents to the records that own them. A document points to its owner by a
 * class name and an id: the name gives the kind, and the kind the map in which the id is looked
 * up. Filtering comes first, so owners are sought only for the documents that are left.
 */
import { keyBy } from 'es-toolkit'
import { useMemo } from 'react'
import { useToday } from '@/core/dates/useToday'
import { useSyncResource, useSyncResources } from '@/core/store/readers'
import type { PlatformRecord } from '@/core/store/record'
import { getModelTypeFromClass, toModelClass } from '@/domain/documents/modelClass'
import { isDocumentExpired, requiresStaffVerification } from '@/domain/documents/rules'
import type { Document } from '@/domain/records/documents'
import { type DocumentModelType, documentModelTypeKeys } from '@/domain/records/enumKeys'
import type { Client, Location, Worker } from '@/domain/records/people'

/** A document with its owner. */
export interface ModelDocument extends Document {
  /**
   * Undefined when the kind of owner is known but the store has no record with that id.
   */
  model?: Worker | Client | Location
}

/**
 * A test that is left out lets everything through. That goes for a null model too: it gives the
 * documents of all owners, not an empty list.
 */
export interface ModelDocumentSearch {
  /** Only the documents of this record. */
  model?: Pick<PlatformRecord, 'id' | '$model'> | null
  modelType?: DocumentModelType
  /** Only those that staff have yet to look at. */
  unverified?: boolean
  exceptExpired?: boolean
  /**
   * The result is memoised on this function, so one made anew on each render has the list filtered
   * anew each time.
   */
  filter?: (document: Document) => boolean
}

/**
 * An owner is matched on class and id together, as ids may be the same across kinds: the documents
 * of Worker 5 must not turn up under Client 5.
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

const idOf = ({ id }: PlatformRecord) => id

/**
 * Undefined for a class that can't own documents. The result is a key of the owner maps, so it can
 * index them without a cast.
 */
const findOwnerType = (modelClass: string) =>
  documentModelTypeKeys.find((key) => key === getModelTypeFromClass(modelClass))

/** Finds the record that a document belongs to; nothing for a kind that has no documents. */
export function useDocumentOwners() {
  const { workers, clients, locations } = useSyncResources('workers', 'clients', 'locations')
  // The maps are built again only when one of the three lists changes. Until then the returned
  // function stays the same one, which the memo in useModelDocuments relies on.
  return useMemo(() => {
    const owners = {
      Worker: keyBy(workers, idOf),
      Client: keyBy(clients, idOf),
      Location: keyBy(locations, idOf),
    }
    return ({ model_type, model_id }: Pick<Document, 'model_type' | 'model_id'>) => {
      const type = findOwnerType(model_type)
      return type && owners[type][model_id]
    }
  }, [workers, clients, locations])
}

/** The store's documents that pass every given test, each with its owner. */
export function useModelDocuments({
  model,
  modelType,
  unverified,
  exceptExpired,
  filter,
}: ModelDocumentSearch = {}): ModelDocument[] {
  const documents = useSyncResource('documents')
  const findOwner = useDocumentOwners()
  const today = useToday()
  // biome-ignore lint/correctness/useExhaustiveDependencies: other documents have expired by the next day
  return useMemo(
    () =>
      selectDocuments(documents, { model, modelType, unverified, exceptExpired, filter }).map((document) => {
        // The kind is tested apart from the owner, because findOwner gives undefined both for an
        // unknown kind and for a missing record. The first stops the render, the second just
        // leaves the document without an owner.
        if (!findOwnerType(document.model_type)) {
          throw new Error(`Unsupported model type: ${document.model_type}`)
        }
        return { ...document, model: findOwner(document) }
      }),
    [documents, findOwner, model, modelType, unverified, exceptExpired, filter, today],
  )
}
