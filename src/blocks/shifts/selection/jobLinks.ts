import type { Job, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

type LinkableShift = Pick<Shift, 'location_id' | 'role_id' | 'client_id'>

/** Shifts of one job share their place and their role. */
export const areUniform = (shifts: readonly Pick<Shift, 'location_id' | 'role_id'>[]): boolean =>
  new Set(shifts.map(({ location_id, role_id }) => `${location_id}/${role_id}`)).size <= 1

/** A shift as it is stored, which may belong to a job. */
export type LinkedShift = Pick<Shift, 'job_id' | 'location_id' | 'role_id'>

/**
 * The jobs that can take the shifts; what a job leaves open suits all of them. One that is put away takes no
 * others than its own. The job that they have stays possible, whatever became of it, until they move.
 */
export function selectPossibleJobs(
  jobs: readonly Job[],
  shifts: readonly LinkableShift[],
  stored?: LinkedShift,
): Job[] {
  const haveStayed = stored && areUniform([stored, ...shifts])
  const suits = (wanted: RecordId | null | undefined, field: keyof LinkableShift) =>
    !wanted || shifts.some((shift) => shift[field] === wanted)
  return jobs.filter((job) => {
    const isOwn = job.id === stored?.job_id
    return (
      (isOwn && haveStayed) ||
      (job.can_have_shifts &&
        (!job.archived_at || isOwn) &&
        suits(job.location_id, 'location_id') &&
        suits(job.role_id, 'role_id') &&
        suits(job.client_id, 'client_id'))
    )
  })
}
