import { useApiQuery } from '@/core/actions/useApiQuery'
import { filterFromObject } from '@/core/filter/query'
import { toModelClass } from '@/domain/documents/modelClass'
import type { Document } from '@/domain/records/documents'
import type { DocumentModelType } from '@/domain/records/enumKeys'
import type { RecordId } from '@/domain/records/values'

/** Reads the documents of a record that the user may see, with their files. */
export const useModelDocumentsQuery = (modelType: DocumentModelType, id: RecordId) =>
  useApiQuery<Document>('/resources/documents', {
    include: ['files'],
    filter: filterFromObject({ model_type: toModelClass(modelType), model_id: id }),
  })
