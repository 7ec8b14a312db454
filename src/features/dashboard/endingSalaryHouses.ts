import { findEndOfVersions } from '@/domain/rates/rules/versions'
import type { SalaryHouse } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { isNotCancelledShift } from '@/domain/shifts/rules'

interface Resources {
  salaryHouses: readonly SalaryHouse[]
  shifts: readonly Shift[]
}

/** The salary houses without a version of their time from some day on; of those that have ended, the ones still in use. */
export const findEndingSalaryHouses = ({ salaryHouses, shifts }: Resources, today: ApiDate) =>
  salaryHouses.flatMap((house) => {
    const end = findEndOfVersions(house.versions, today)
    if (!end) return []
    const { lastDay } = end
    const isUsedLater = (shift: Shift) =>
      shift.date > lastDay &&
      isNotCancelledShift(shift) &&
      [shift.salary_house_id, shift.client_salary_house_id].includes(house.id)
    return lastDay >= today || shifts.some(isUsedLater) ? { house, ...end } : []
  })
