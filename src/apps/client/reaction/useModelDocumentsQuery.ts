import { filterFromObject } from '@/core/filter/query'
import { toModelClass } from '@/domain/documents/modelClass'
import type { Document } from '@/domain/records/documents'
import type { DocumentModelType } from '@/domain/records/enumKeys'
import type { RecordId } from '@/domain/records/values'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'

/** Reads the documents of a record that the user may see, with their files. */
export const useModelDocumentsQuery = (modelType: DocumentModelType, id: RecordId) =>
  useUpToDateApiQuery<Document>(
    '/resources/documents',
    {
      include: ['files'],
      filter: filterFromObject({ model_type: toModelClass(modelType), model_id: id }),
    },
    // which of them are shown to clients is a setting of their type
    ['documents', 'documentTypes'],
  )
