import type { UserType } from '@/core/auth/user'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Shift } from '@/domain/records/shifts'

type PlannedShift = Pick<Shift, 'location_id' | 'role_id' | 'job_id' | 'flow_preset'>

/** Where a shift is planned: by staff on the planning board, by a client on the page of the request. */
export function getShiftPlanningUri(
  { location_id, role_id, job_id, flow_preset }: PlannedShift,
  userType: UserType = 'Staff',
): string {
  if (userType === 'Client') {
    return clientRoutes.requests.show(
      location_id,
      role_id,
      job_id,
      flow_preset === 'ClientCanBook' ? '1' : '0',
    )
  }
  return staffRoutes.shifts.planning({ locatie: location_id, rol: role_id, vacature: job_id })
}

/** Where shifts are planned by staff, when that is one and the same place for all. */
export function findCommonPlanningUri(shifts: readonly PlannedShift[]): string | undefined {
  const [uri, ...others] = new Set(shifts.map((shift) => getShiftPlanningUri(shift)))
  return others.length ? undefined : uri
}
