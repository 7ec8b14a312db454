import { daysFrom } from '@/core/dates/days'
import { sortByPriority } from '@/domain/rates/rules/priority'
import { hidesSalaryHouse } from '@/domain/rates/rules/unreachedRules'
import { findEndOfVersions, getActiveVersion } from '@/domain/rates/rules/versions'
import type { SalaryHouse } from '@/domain/records/rates'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { isNotCancelledShift } from '@/domain/shifts/rules'

interface Resources {
  salaryHouses: readonly SalaryHouse[]
  shifts: readonly Shift[]
  flowConfigurations: readonly FlowConfiguration[]
}

/** Whether all new work from a day on goes by another house, such as the one for next year. */
function isTakenOver(house: SalaryHouse, day: ApiDate, { salaryHouses, flowConfigurations }: Resources) {
  const hides = hidesSalaryHouse(flowConfigurations, day)
  const houses = sortByPriority(salaryHouses)
  return houses
    .slice(0, houses.indexOf(house))
    .some((earlier) => getActiveVersion(earlier, day) && hides(earlier, house))
}

/**
 * The salary houses without a version of their time from some day on; of those that have ended or are taken over, the
 * ones still in use.
 */
export const findEndingSalaryHouses = (resources: Resources, today: ApiDate) =>
  resources.salaryHouses.flatMap((house) => {
    const end = findEndOfVersions(house.versions, today)
    if (!end) return []
    const { lastDay } = end
    const isUsedLater = (shift: Shift) =>
      shift.date > lastDay &&
      isNotCancelledShift(shift) &&
      [shift.salary_house_id, shift.client_salary_house_id].includes(house.id)
    const isNeeded = lastDay >= today && !isTakenOver(house, daysFrom(lastDay, 1), resources)
    return isNeeded || resources.shifts.some(isUsedLater) ? { house, ...end } : []
  })
