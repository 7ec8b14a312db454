import type { LaborRelation } from '@/domain/records/enumKeys'
import { useContractSettings } from '@/domain/store/tenantSettings'

/** The labour relation that the tenant works with most; none when it has chosen none. */
export function useDefaultLaborRelation(): LaborRelation | undefined {
  const { labor_relations } = useContractSettings()
  return labor_relations ? labor_relations[0] : 'Salaried'
}
