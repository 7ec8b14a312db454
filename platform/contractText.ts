import { formatDate } from '@/core/dates/format'
import type { Contract } from '@/domain/records/contracts'

/** What stands below the title of a contract that is drawn up here. */
export const writeContractLines = (
  partyNames: readonly string[],
  { valid_from, valid_through }: Pick<Contract, 'valid_from' | 'valid_through'>,
): string[] => [
  `Tussen ${partyNames.join(' en ')}`,
  `Geldig vanaf ${formatDate(valid_from, 'nl')}${valid_through ? ` tot en met ${formatDate(valid_through, 'nl')}` : ''}`,
]
