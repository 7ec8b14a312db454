import type { LinkToJob } from '@/domain/enums/shifts'
import type { RecordId } from '@/domain/records/values'

interface JobLink {
  link_to_job?: LinkToJob
  job_id?: RecordId | null
}

/** Leaves out the job that a form still remembers when the shifts are to have none, or a new one. */
export const withoutUnusedJob = <Attributes extends JobLink>(attributes: Attributes): Attributes =>
  attributes.link_to_job === 'Existing' ? attributes : { ...attributes, job_id: null }
