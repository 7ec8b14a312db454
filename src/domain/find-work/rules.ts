import { sortBy } from 'es-toolkit/array'
import type { User } from '@/core/auth/user'
import type { Worker, WorkerSearchProfile } from '@/domain/records/people'
import type { FlowConfiguration, Role } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

interface Newcomer {
  signup_state?: User['signup_state']
}

export const isNewcomer = (user: Newcomer | null | undefined): boolean =>
  Boolean(user?.signup_state) && user?.signup_state !== 'Complete'

/** Whether who hasn't completed the signup is kept from the shifts of a flow. */
export const isClosedToNewcomers = (flow: FlowConfiguration | null | undefined): boolean =>
  flow?.settings?.newWorkerShiftAccess === 'None'

/** Whether who hasn't completed the signup may respond to the shifts of a flow; without a setting they only look. */
export const mayNewcomersRespond = (flow: FlowConfiguration | null | undefined): boolean =>
  flow?.settings?.newWorkerShiftAccess === 'Full'

/**
 * Whether a worker can't do a shift for want of its role. One that is archived is taken from everybody, and its shifts
 * are still to be filled.
 */
export const lacksRole = (
  { role_ids }: Pick<Worker, 'role_ids'>,
  { role_id }: Pick<Shift, 'role_id'>,
  role: Pick<Role, 'is_archived'> | null | undefined,
): boolean => !role_ids.includes(role_id) && !role?.is_archived

/** The roles that a worker looks for: their own choice as far as they still have it, or else all that they have. */
export function selectWantedRoles(
  { role_ids }: Pick<Worker, 'role_ids'>,
  profile: Pick<WorkerSearchProfile, 'role_ids'> | null | undefined,
): RecordId[] {
  const wanted = role_ids.filter((id) => profile?.role_ids?.includes(id))
  return wanted.length ? wanted : role_ids
}

/** The shifts that a worker may look for, in time order; their distance isn't looked at. */
export function filterShiftsForSearchProfile<
  Candidate extends Pick<Shift, 'flow_preset' | 'role_id' | 'starts_at' | 'ends_at'>,
>({
  searchProfile,
  shifts,
}: {
  searchProfile: Pick<WorkerSearchProfile, 'role_ids'>
  shifts: readonly Candidate[]
}): Candidate[] {
  const wanted = shifts.filter(
    ({ flow_preset, role_id }) => flow_preset !== 'Planner' && searchProfile.role_ids?.includes(role_id),
  )
  return sortBy(wanted, ['starts_at', 'ends_at'])
}

type GroupedBy =
  'role_id' | 'location_id' | 'flow_configuration_id' | 'flow_preset' | 'job_id' | 'on_call_shift_type'

/** Shifts with the same key are offered to workers as one item. */
export function findWorkGroupKey(shift: Pick<Shift, GroupedBy>): string {
  const { role_id, location_id, flow_configuration_id, flow_preset, job_id, on_call_shift_type } = shift
  const place = `${role_id}@${location_id}`
  return `${place}(${flow_configuration_id}:${flow_preset}):${job_id || 'X'}:${on_call_shift_type || 'X'}`
}

/** The value that occurs most, as text; of equals the lowest whole number, else the first. */
export function mostCommonValue<Entry>(
  entries: readonly Entry[],
  readValue: (entry: Entry) => unknown,
): string | undefined {
  // an object keeps its whole-number keys in order before all others
  const counts: Record<string, number> = {}
  for (const entry of entries) {
    const value = String(readValue(entry))
    counts[value] = (counts[value] ?? 0) + 1
  }
  const highest = Math.max(...Object.values(counts))
  return Object.keys(counts).find((value) => counts[value] === highest)
}
