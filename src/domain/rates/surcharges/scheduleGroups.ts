/*
 * Sorts a worker's shifts into groups that were priced on equal terms. Each shift brings the rate
 * that was already calculated for it; a shift without one, or with a rate that lacks its agreement
 * or salary house, is left out. The others are keyed by their terms, and the first shift with a
 * new key opens the group that later ones join.
 */
import type { ResourceLists } from '@/domain/rates/types'
import type { WorkerRateAgreement } from '@/domain/records/people'
import type { SalaryHouse, SalaryHouseVersion, ShiftType } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import { findById } from '../worker/agreements'
import type { WorkerRate } from '../worker/workerRate'

/** Shifts that a worker has the same surcharges on, over the same rate. */
export interface SurchargeScheduleGroup extends Pick<WorkerRate, 'baseRate' | 'additionalRates'> {
  shifts: Shift[]
  house: SalaryHouse
  version?: SalaryHouseVersion
  agreement: WorkerRateAgreement
  shiftType?: ShiftType
}

type RateSources = Pick<WorkerRate, 'workerRateAgreement' | 'salaryHouse' | 'salaryHouseVersion'>

export interface ShiftWithRate extends Shift {
  /** As calculated for the worker. */
  rate?: (RateSources & Pick<WorkerRate, 'baseRate' | 'additionalRates'>) | null
}

/** Groups the shifts that have a price for the worker by the surcharges that made it. */
export function groupShiftsBySurcharges(
  shifts: readonly ShiftWithRate[],
  { shiftTypes }: ResourceLists<'shiftTypes'>,
): SurchargeScheduleGroup[] {
  const groups = new Map<string, SurchargeScheduleGroup>()
  for (const shift of shifts) {
    if (!shift.rate) continue
    const { workerRateAgreement: agreement, salaryHouse: house, salaryHouseVersion: version } = shift.rate
    if (!agreement || !house) continue
    const { baseRate, additionalRates } = shift.rate
    const shiftType = findById(shiftTypes, shift.shift_type_id)
    const validity = [version?.valid_from, version?.valid_through]
    // Terms are compared as text, so equal amounts from separate objects still meet in one group.
    // JSON writes an undefined entry in an array as null, so shifts without a version or a known
    // shift type can share a group too.
    const key = JSON.stringify([agreement.id, house.id, validity, shiftType?.id, baseRate, additionalRates])
    const terms = { house, version, agreement, shiftType, baseRate, additionalRates }
    const group = groups.get(key)
    if (group) group.shifts.push(shift)
    else groups.set(key, { shifts: [shift], ...terms })
  }
  // A Map keeps insertion order: groups come in the order of their first shift.
  return [...groups.values()]
}
