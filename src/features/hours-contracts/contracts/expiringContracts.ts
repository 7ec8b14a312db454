import { addDays } from '@/core/dates/calendar'
import { toApiDate } from '@/core/dates/parse'
import type { Contract } from '@/domain/records/contracts'
import type { ApiDate } from '@/domain/records/values'

const dayFromNow = (days: number): ApiDate => toApiDate(addDays(new Date(), days))

/** Until when contracts that end are looked for, unless someone says otherwise. */
export const defaultEndDate = (): ApiDate => dayFromNow(30)

/** The contracts that end by the given day; one that ended yesterday may still need another. */
export function selectExpiringContracts(contracts: readonly Contract[], before: ApiDate): Contract[] {
  const yesterday = dayFromNow(-1)
  return contracts.filter(
    ({ valid_through }) => valid_through && valid_through >= yesterday && valid_through <= before,
  )
}
