import { useAgreedRates } from '@/blocks/rates/useAgreedRates'
import { toApiDate } from '@/core/dates/parse'
import { useOptionalSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { getRateOfHouse } from '@/domain/rates/worker/agreedRate'
import type { RateAgreement } from '@/domain/records/rates'
import { dayOf } from '@/domain/validity'

/** Where rates may be set by shift type: those of each agreement, placement and salary house that hasn't ended. */
export function useShiftTypeRates(isAsked: boolean): RateAgreement[][] {
  const agreed = useAgreedRates(isAsked)
  const houses = useOptionalSyncResource(isAsked ? 'salaryHouses' : null)
  const today = toApiDate(new Date())
  return [
    ...agreed,
    ...houses.map((house) =>
      compact(
        house.versions
          .filter(({ valid_through }) => !valid_through || dayOf(valid_through) >= today)
          .map((version) => getRateOfHouse(house, version)),
      ),
    ),
  ]
}
