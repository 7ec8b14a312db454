import { useSyncResource } from '@/core/store/readers'

/** Whether the agency has rates that start from what the client pays. */
export function useHasClientRateSources(): boolean {
  const marginFormulas = useSyncResource('marginFormulas')
  const salaryHouses = useSyncResource('salaryHouses')
  return (
    marginFormulas.some(({ source_rate }) => source_rate === 'ClientRate') ||
    salaryHouses.some(({ target, rate_type }) => target === 'ClientRate' && rate_type === 'Scales')
  )
}
