/*
 * Types the requests that create, edit, archive, restore and delete jobs and that tie shifts to
 * them, merged into `ServerActions`. Creating and editing share one set of fields, so a field
 * added there is asked of both.
 */
import type { Job } from '@/domain/records/shifts'
import type { CustomAttributes, RecordId } from '@/domain/records/values'

export interface JobFields
  extends Pick<
    Job,
    | 'title'
    | 'internal_title'
    | 'can_have_shifts'
    | 'client_id'
    | 'role_id'
    | 'location_id'
    | 'short_description'
    | 'description'
    | 'cost_center'
  > {
  custom_attributes: CustomAttributes
}

export interface EditedJob extends JobFields {
  job_id: RecordId
}

interface JobId {
  id: RecordId
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    create_job: (job: JobFields) => Job[]
    edit_job: (job: EditedJob) => void
    archive_job: (request: { id: RecordId; disconnect_shifts: boolean }) => void
    restore_job: (request: JobId) => void
    delete_job: (request: JobId) => void
    add_shifts_to_job: (request: { shift_ids: RecordId[]; job_id: RecordId }) => void
    /**
     * Takes no job, only the shifts.
     */
    remove_shifts_from_job: (request: { shift_ids: RecordId[] }) => void
  }
}
