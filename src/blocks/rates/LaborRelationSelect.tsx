import { LaborRelation } from '@/domain/enums/people'
import { useLaborRelations } from '@/domain/store/tenantSettings'
import { EnumSelect, type EnumSelectProps } from '@/ui/select/EnumSelect'

type LaborRelationSelectProps<Value> = Omit<EnumSelectProps<Value, LaborRelation>, 'enumeration' | 'only'>

/** A choice among the ways in which the agency lets people work. */
export const LaborRelationSelect = <Value,>(select: LaborRelationSelectProps<Value>) => (
  <EnumSelect {...select} enumeration={LaborRelation} only={useLaborRelations()} />
)
