import type { LaborRelation } from '@/domain/records/enumKeys'
import { useLaborRelations } from '@/domain/store/tenantSettings'

/** The labour relation that the tenant works with most. */
export const useDefaultLaborRelation = (): LaborRelation | undefined => useLaborRelations()[0]
