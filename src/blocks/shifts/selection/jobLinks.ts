import type { Job, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

type LinkableShift = Pick<Shift, 'location_id' | 'role_id' | 'client_id'>

/** Shifts of one job share their place and their role. */
export const areUniform = (shifts: readonly LinkableShift[]): boolean =>
  new Set(shifts.map(({ location_id, role_id }) => `${location_id}/${role_id}`)).size <= 1

/**
 * The jobs that can take the shifts; what a job leaves open suits all of them. One that is put away takes no
 * others than its own.
 */
export function selectPossibleJobs(
  jobs: readonly Job[],
  shifts: readonly LinkableShift[],
  ownJobId?: RecordId | null,
): Job[] {
  const suits = (wanted: RecordId | null | undefined, field: keyof LinkableShift) =>
    !wanted || shifts.some((shift) => shift[field] === wanted)
  return jobs.filter(
    (job) =>
      job.can_have_shifts &&
      (!job.archived_at || job.id === ownJobId) &&
      suits(job.location_id, 'location_id') &&
      suits(job.role_id, 'role_id') &&
      suits(job.client_id, 'client_id'),
  )
}
