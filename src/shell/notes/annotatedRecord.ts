import type { PlatformRecord } from '@/core/store/record'
import { toModelClass } from '@/domain/documents/modelClass'

/** What notes are about. */
export type AnnotatedRecord = Pick<PlatformRecord, 'id' | '$model'>

/** How the server knows what a note is about. */
export const toNoteSubject = ({ id, $model }: AnnotatedRecord) => ({
  model_id: id,
  model_type: toModelClass($model ?? ''),
})
