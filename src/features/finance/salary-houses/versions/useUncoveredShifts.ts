import { useOptionalSyncResource } from '@/core/store/readers'
import type { SalaryHouse } from '@/domain/records/rates'
import { isBookedShift } from '@/domain/shifts/rules'
import { isValidOnDay, type ValidityPeriod } from '@/domain/validity'

/** Gives how many shifts that the house pays would have no version of it any more, so that their hours have no price. */
export function useUncoveredShifts(house: SalaryHouse | undefined) {
  const shifts = useOptionalSyncResource(house && 'shifts').filter(
    (shift) =>
      house &&
      isBookedShift(shift) &&
      [shift.salary_house_id, shift.client_salary_house_id].includes(house.id),
  )
  const isCovered = (periods: readonly ValidityPeriod[] | undefined, date: string) =>
    periods?.some((period) => isValidOnDay(period, date.slice(0, 10)))
  return (periods: readonly ValidityPeriod[]): number =>
    shifts.filter(({ date }) => isCovered(house?.versions, date) && !isCovered(periods, date)).length
}
