import { useAgreedRates } from '@/blocks/rates/useAgreedRates'
import { useOptionalSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { getRateOfHouse } from '@/domain/rates/worker/agreedRate'
import type { RateAgreement, SurchargeValue } from '@/domain/records/rates'

/** What was filled in before another kind of rate was chosen is stored too, but out of sight. */
function listAdditionalRates(rate: RateAgreement | null | undefined) {
  if (rate?.type === 'Fixed') return [rate.fixed_additional_rates]
  if (rate?.type !== 'ShiftTypeSet') return []
  return Object.values(rate.shift_type_rates ?? {}).map(({ additional_rates }) => additional_rates)
}

/** The keys of the additional rates that an agreement has an amount for. */
const listAgreedKeys = (rate: RateAgreement | null | undefined): string[] =>
  listAdditionalRates(rate).flatMap((rates) =>
    Object.entries(rates ?? {}).flatMap(([key, amount]) => (amount ? key : [])),
  )

const listSurchargedKeys = (surcharges: readonly SurchargeValue[] | null | undefined): string[] =>
  (surcharges ?? []).flatMap((one) => compact([one.additional_rate_key, one.on_call_additional_rate_key]))

/** Gives how many agreements, placements and salary houses reckon with an additional rate. */
export function useRateTypeUses(isAsked: boolean): (key: string) => number {
  const agreed = useAgreedRates(isAsked)
  const salaryHouses = useOptionalSyncResource(isAsked ? 'salaryHouses' : null)
  const users = [
    ...agreed.map((rates) => rates.flatMap(listAgreedKeys)),
    ...salaryHouses.map((house) => [
      ...listSurchargedKeys(house.holiday_surcharges),
      ...house.versions.flatMap((version) => [
        ...listAgreedKeys(getRateOfHouse(house, version)),
        ...listSurchargedKeys(version.surcharges),
      ]),
    ]),
  ]
  return (key) => users.filter((keys) => keys.includes(key)).length
}
