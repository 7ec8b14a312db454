import type { ResourceLists } from '@/domain/rates/types'
import type { Worker, WorkerRateAgreement } from '@/domain/records/people'
import type { SalaryHouse, SalaryHouseVersion, ShiftType } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import { findSalaryHouse, getMomentOfRateCalculation } from '../rules/ruleChoice'
import { getActiveVersion } from '../rules/versions'
import { findById, findWorkerRateAgreements } from '../worker/agreements'

/** Shifts that a worker has the same surcharges on. */
export interface SurchargeScheduleGroup {
  shifts: Shift[]
  house: SalaryHouse
  version?: SalaryHouseVersion
  agreement: WorkerRateAgreement
  shiftType?: ShiftType
}

/** Groups the shifts that have a price for the worker by the surcharges that made it. */
export function groupShiftsBySurcharges({
  shifts,
  worker,
  resources,
}: {
  /** With their flow configuration and calculated rate. */
  shifts: readonly (Shift & { rate?: unknown })[]
  worker: Worker
  resources: ResourceLists<'salaryHouses' | 'shiftTypes' | 'shiftTypeSets' | 'workerRateAgreements'>
}): SurchargeScheduleGroup[] {
  const groups = new Map<string, SurchargeScheduleGroup>()
  for (const shift of shifts) {
    const [agreement] = findWorkerRateAgreements({ shift, worker, resources })
    const momentOfCalculation = getMomentOfRateCalculation(shift)
    const house = findSalaryHouse({
      target: 'WorkerRate',
      resources,
      shift,
      worker,
      agreement,
      momentOfCalculation,
    })
    if (!agreement || !house || !shift.rate) continue
    const version = getActiveVersion(house, shift.date)
    const shiftType = findById(resources.shiftTypes, shift.shift_type_id)
    const key = [agreement.id, house.id, version?.valid_from, version?.valid_through, shiftType?.id].join('/')
    const group = groups.get(key)
    if (group) group.shifts.push(shift)
    else groups.set(key, { shifts: [shift], house, version, agreement, shiftType })
  }
  return [...groups.values()]
}
