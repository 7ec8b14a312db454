import { distanceInKilometers, geoLocationToPoint } from '@/core/geo/distance'
import { ShiftFlowPreset } from '@/domain/enums/shifts'
import type { FindWorkShift, FindWorkShiftGroup } from '@/domain/find-work/context'
import { findWorkGroupKey } from '@/domain/find-work/rules'
import { isToConfirm } from './optate/optation'
import type { SearchProfile } from './useWorkerSearchProfile'

/** In kilometres; where the place is kept from the worker, the shift still says how far it is. */
function getDistance(searchProfile: SearchProfile, shift: FindWorkShift): number | undefined {
  const from = searchProfile.address?.geo_location
  const to = shift.location?.geo_location ?? shift.location_geo_location
  return from && to ? distanceInKilometers(geoLocationToPoint(from), geoLocationToPoint(to)) : undefined
}

function buildGroup(
  key: string,
  shifts: [FindWorkShift, ...FindWorkShift[]],
  searchProfile: SearchProfile,
): FindWorkShiftGroup {
  const [first] = shifts
  return {
    key,
    location: first.location,
    client: first.client,
    canSeeClientAndLocationName: first.canSeeClientAndLocationName,
    role: first.role,
    job: first.job,
    flowConfiguration: first.flow_configuration,
    flowPreset: ShiftFlowPreset.enum[first.flow_preset],
    onCallShiftType: first.on_call_shift_type,
    shifts,
    number_of_shifts_available: shifts.filter(
      ({ isAvailable, conflictingBookedShift }) => isAvailable && !conflictingBookedShift,
    ).length,
    number_of_shifts_changed_since_optation: shifts.filter(isToConfirm).length,
    distance: getDistance(searchProfile, first),
  }
}

/** The same work at the same place under the same conditions, in the order of the first shifts. */
export function groupShiftsForFindWork({
  shifts,
  searchProfile,
}: {
  shifts: readonly FindWorkShift[]
  searchProfile: SearchProfile
}): FindWorkShiftGroup[] {
  const groups = new Map<string, [FindWorkShift, ...FindWorkShift[]]>()
  for (const shift of shifts) {
    const key = findWorkGroupKey(shift)
    const group = groups.get(key)
    if (group) group.push(shift)
    else groups.set(key, [shift])
  }
  return Array.from(groups, ([key, members]) => buildGroup(key, members, searchProfile))
}

/** Whether a group is near enough and has a shift that the worker is free for. */
export const isWithinReach = ({ distance, shifts }: FindWorkShiftGroup, maxDistance: number): boolean =>
  (!distance || distance <= maxDistance) &&
  shifts.some(({ conflictingBookedShift }) => !conflictingBookedShift)
