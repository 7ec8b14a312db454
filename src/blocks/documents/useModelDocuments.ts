import { keyBy } from 'es-toolkit'
import { useMemo } from 'react'
import { useSyncResources } from '@/core/store/readers'
import type { PlatformRecord } from '@/core/store/record'
import { getModelTypeFromClass, toModelClass } from '@/domain/documents/modelClass'
import { isDocumentExpired, requiresStaffVerification } from '@/domain/documents/rules'
import type { Document } from '@/domain/records/documents'
import { type DocumentModelType, documentModelTypeKeys } from '@/domain/records/enumKeys'
import type { Client, Location, Worker } from '@/domain/records/people'

/** A document with its owner. */
export interface ModelDocument extends Document {
  model?: Worker | Client | Location
}

export interface ModelDocumentSearch {
  /** Only the documents of this record. */
  model?: Pick<PlatformRecord, 'id' | '$model'> | null
  modelType?: DocumentModelType
  /** Only those that staff have yet to look at. */
  unverified?: boolean
  exceptExpired?: boolean
  filter?: (document: Document) => boolean
}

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
  return useMemo(() => {
    const owners = {
      Worker: keyBy(workers, idOf),
      Client: keyBy(clients, idOf),
      Location: keyBy(locations, idOf),
    }
    return selectDocuments(documents, { model, modelType, unverified, exceptExpired, filter }).map(
      (document) => {
        const modelName = getModelTypeFromClass(document.model_type)
        const type = documentModelTypeKeys.find((key) => key === modelName)
        if (!type) throw new Error(`Unsupported model type: ${document.model_type}`)
        return { ...document, model: owners[type][document.model_id] }
      },
    )
  }, [documents, workers, clients, locations, model, modelType, unverified, exceptExpired, filter])
}
