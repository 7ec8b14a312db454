/*
 * Filters the optations to the active ones since a day, joins them to their shift and worker, and
 * gathers them by location, role and job. Sorting comes before the join and the grouping, which
 * both keep that order, so the first member of a group is its newest. Reactions drop out silently
 * when the worker or location isn't found or the shift isn't open.
 */
import { groupBy, orderBy, uniqBy } from 'es-toolkit'
import type { Location, Optation, Worker } from '@/domain/records/people'
import type { Role } from '@/domain/records/settings'
import type { Job, Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'

interface Reaction {
  optation: Optation
  shift: Shift
  worker: Worker
}

/** The reactions of workers to shifts that are planned together. */
export interface OptationGroup {
  key: string
  location: Location
  role?: Role
  job?: Job
  shifts: Shift[]
  /** Who reacted last comes first. */
  workers: Worker[]
  latest: Optation
}

interface Resources {
  optations: readonly Optation[]
  shifts: readonly Shift[]
  workers: readonly Worker[]
  locations: readonly Location[]
}

/** Those with the given ids: of tens of thousands a few are asked for. */
function indexById<Model extends { id: number }>(records: readonly Model[], ids: readonly number[]) {
  // One pass over the records with a set lookup; ids that occur twice cost nothing extra.
  const wanted = new Set(ids)
  return new Map(records.filter(({ id }) => wanted.has(id)).map((record) => [record.id, record]))
}

const createdAt = ({ created_at }: Optation): string => created_at ?? ''

/** What workers want to work of the shifts that are still open, the newest first. */
export function groupRecentOptations(resources: Resources, since: ApiDate): OptationGroup[] {
  // Texts are compared: '2026-03-02 10:00:00' is greater than '2026-03-02', so the first day
  // itself counts.
  const optations = resources.optations.filter(
    (optation) => optation.status === 'Active' && createdAt(optation) >= since,
  )
  const shifts = indexById(
    resources.shifts,
    optations.map(({ shift_id }) => shift_id),
  )
  const workers = indexById(
    resources.workers,
    optations.map(({ worker_id }) => worker_id),
  )
  const reactions = orderBy(optations, [createdAt], ['desc']).flatMap((optation): Reaction[] => {
    const shift = shifts.get(optation.shift_id)
    const worker = workers.get(optation.worker_id)
    return worker && shift?.status === 'Open' ? [{ optation, shift, worker }] : []
  })
  const locations = indexById(
    resources.locations,
    reactions.map(({ shift }) => shift.location_id),
  )
  // A shift without a job gets 0 in its key, such as '3/5/0' for location 3 and role 5.
  const groups = groupBy(
    reactions,
    ({ shift }) => `${shift.location_id}/${shift.role_id}/${shift.job_id ?? 0}`,
  )
  // The slashes keep the keys from being sorted as numbers, so groups stay in order of their
  // latest reaction.
  return Object.entries(groups).flatMap(([key, members]) => {
    const [newest] = members
    const location = newest && locations.get(newest.shift.location_id)
    if (!location) return []
    return {
      key,
      location,
      role: newest.shift.role,
      job: newest.shift.job,
      shifts: uniqBy(
        members.map(({ shift }) => shift),
        ({ id }) => id,
      ),
      workers: uniqBy(
        members.map(({ worker }) => worker),
        ({ id }) => id,
      ),
      latest: newest.optation,
    }
  })
}
