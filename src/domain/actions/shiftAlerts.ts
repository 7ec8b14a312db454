/*
 * Types the server action that takes workers, shifts and a translatable message and answers with a
 * list of shift alerts, merged into `ServerActions`.
 */
import type { TranslationValue } from '@/core/i18n/translationValue'
import type { ShiftAlert } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

export interface CreateShiftAlertRequest {
  worker_ids: RecordId[]
  shift_ids: RecordId[]
  message: TranslationValue
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    create_shift_alert: (request: CreateShiftAlertRequest) => ShiftAlert[]
  }
}
