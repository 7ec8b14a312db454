import { useAgreedRates } from '@/blocks/rates/useAgreedRates'
import { useOptionalSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import type { RateAgreement, SurchargeValue } from '@/domain/records/rates'

/** The keys of the additional rates that an agreement has an amount for. */
const listAgreedKeys = (rate: RateAgreement | null | undefined): string[] =>
  [
    rate?.fixed_additional_rates,
    ...Object.values(rate?.shift_type_rates ?? {}).map(({ additional_rates }) => additional_rates),
  ].flatMap((rates) => Object.entries(rates ?? {}).flatMap(([key, amount]) => (amount ? key : [])))

const listSurchargedKeys = (surcharges: readonly SurchargeValue[] | null | undefined): string[] =>
  (surcharges ?? []).flatMap((one) => compact([one.additional_rate_key, one.on_call_additional_rate_key]))

/** Gives how many agreements, placements and salary houses reckon with an additional rate. */
export function useRateTypeUses(isAsked: boolean): (key: string) => number {
  const agreed = useAgreedRates(isAsked)
  const salaryHouses = useOptionalSyncResource(isAsked ? 'salaryHouses' : null)
  const users = [
    ...agreed.map((rates) => rates.flatMap(listAgreedKeys)),
    ...salaryHouses.map(({ versions, holiday_surcharges }) => [
      ...listSurchargedKeys(holiday_surcharges),
      ...versions.flatMap(({ rate_agreement, surcharges }) => [
        ...listAgreedKeys(rate_agreement),
        ...listSurchargedKeys(surcharges),
      ]),
    ]),
  ]
  return (key) => users.filter((keys) => keys.includes(key)).length
}
