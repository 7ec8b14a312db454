import { useSyncResource } from '@/core/store/readers'
import { type RatesContext, useFittingRateAgreements, useListedRateAgreements } from './useRateAgreements'

/** Whether client rates matter here: agreed ones, or rates that the agency starts from what clients pay. */
export function useShowsClientRates(context: RatesContext): boolean {
  const fitting = useFittingRateAgreements('ClientRateAgreement', context)
  const agreements = useListedRateAgreements(fitting, 'ClientRateAgreement', context)
  const marginFormulas = useSyncResource('marginFormulas')
  const salaryHouses = useSyncResource('salaryHouses')
  return (
    agreements.length > 0 ||
    marginFormulas.some(({ source_rate }) => source_rate === 'ClientRate') ||
    salaryHouses.some(({ target, rate_type }) => target === 'ClientRate' && rate_type === 'Scales')
  )
}
