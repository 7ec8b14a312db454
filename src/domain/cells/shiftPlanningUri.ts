import type { UserType } from '@/core/auth/user'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Shift } from '@/domain/records/shifts'

type PlannedShift = Pick<Shift, 'location_id' | 'role_id' | 'job_id' | 'flow_preset'> &
  Partial<Pick<Shift, 'date'>>

/**
 * Where a shift is planned: by staff on the planning board, by a client on the page of the request. The board
 * opens at the day, if there is one: it may show no more than a week.
 */
export function getShiftPlanningUri(
  { location_id, role_id, job_id, flow_preset, date }: PlannedShift,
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
  return staffRoutes.shifts.planning({ locatie: location_id, rol: role_id, vacature: job_id, datum: date })
}

/**
 * Where shifts are planned by staff, when that is one and the same place for all; at the day that the board showed, or
 * else at their first.
 */
export function findCommonPlanningUri(
  shifts: readonly PlannedShift[],
  day = shifts.map(({ date }) => date).sort()[0],
): string | undefined {
  const [uri, ...others] = new Set(shifts.map((shift) => getShiftPlanningUri({ ...shift, date: day })))
  return others.length ? undefined : uri
}

/** Tells a page which day the planning board showed, for the way back; without one it begins with today. */
export const withBoardDay = (path: string, day: string | undefined): string =>
  day ? `${path}${path.includes('?') ? '&' : '?'}${new URLSearchParams({ datum: day })}` : path
