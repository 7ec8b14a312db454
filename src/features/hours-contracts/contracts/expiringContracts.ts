import { daysFrom } from '@/core/dates/days'
import { isContractAlive } from '@/domain/contracts/coverage'
import type { Contract } from '@/domain/records/contracts'
import type { ApiDate } from '@/domain/records/values'

/** Until when contracts that end are looked for, unless someone says otherwise. */
export const getUsualEnd = (today: ApiDate): ApiDate => daysFrom(today, 30)

/** The contracts that still hold and end by the given day; one that ended yesterday may need another. */
export function selectExpiringContracts(
  contracts: readonly Contract[],
  today: ApiDate,
  before: ApiDate,
): Contract[] {
  const yesterday = daysFrom(today, -1)
  return contracts.filter((contract) => {
    const { valid_through } = contract
    return valid_through && valid_through >= yesterday && valid_through <= before && isContractAlive(contract)
  })
}
