import { createContext } from 'react'
import type { ApiGetOptions } from '@/core/api/request'
import { filterFromObject } from '@/core/filter/query'
import type { Shift } from '@/domain/records/shifts'

/**
 * The store of staff lacks what was declared for shifts of long ago, which tells who didn't work: how to read those
 * of a list with it. None when there are none.
 */
export function describeOlderRead(
  shifts: readonly Shift[],
  firstStoredDate: string,
): ApiGetOptions | undefined {
  const older = shifts.filter(({ date, status }) => status === 'Declared' && date < firstStoredDate)
  if (!older.length) return undefined
  const filter = filterFromObject({ id: older.map(({ id }) => id) })
  return { filter, include: ['declarations'], pageSize: 10_000 }
}

/** Those of the list around, with what was declared for them. */
export const OlderShiftsContext = createContext<readonly Shift[]>([])
