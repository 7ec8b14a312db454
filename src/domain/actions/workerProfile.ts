/*
 * Types two server actions on a worker and merges them into `ServerActions`: one carries parts of
 * the user and worker records, the other the search profile and message channels.
 */
import type { User } from '@/core/auth/user'
import type { Worker, WorkerSearchProfile } from '@/domain/records/people'
import type { CommunicationPreference } from '@/domain/records/templates'
import type { RecordId } from '@/domain/records/values'

/** All that is known of a worker, with what was changed. */
export interface EditedWorker {
  user: Partial<User>
  worker: Partial<Worker>
}

export interface WorkerPreferences {
  worker_id: RecordId
  /**
   * Partial, so one setting can be sent without the others.
   */
  search_profile: Partial<
    Pick<WorkerSearchProfile, 'max_distance' | 'receive_new_shift_notifications' | 'receive_shift_alerts'>
  >
  /**
   * An entry pairs one message configuration with its channels.
   */
  communication_preferences: Pick<CommunicationPreference, 'message_configuration_id' | 'channels'>[]
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    edit_worker: (request: EditedWorker) => void
    change_worker_preferences: (request: WorkerPreferences) => void
  }
}
