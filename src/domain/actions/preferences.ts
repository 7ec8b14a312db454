/*
 * Adds server actions to the shared `ServerActions` interface by declaration merging: for
 * interface flags, push tokens, the order of records, translations and messages. It holds types
 * only, so nothing of it is left at run time.
 */
import type { PushToken } from '@/core/auth/user'
import type { Locale } from '@/core/i18n/translationValue'
import type { RecordId } from '@/domain/records/values'

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    /** The value is sent as JSON text. */
    set_ui_flag: (request: { key: string; json_value: string }) => void
    register_fcm_token: (request: PushToken) => void
    /**
     * Needs no more than the token itself, where registering takes the full `PushToken`.
     */
    unregister_fcm_token: (request: Pick<PushToken, 'token'>) => void
    store_model_order: (request: { model_name: string; ordered_ids: RecordId[] }) => void
    'i18n/save_translation': (request: {
      bundle: string
      path: string
      locale: Locale
      translation: string
    }) => void
    archive_messages: (request: { message_ids: RecordId[] }) => void
    mark_messages_as_read: (request: { message_ids: RecordId[] }) => void
    mark_all_messages_as_read: () => void
    register_message_call_to_action: (request: { code: string }) => void
  }
}
