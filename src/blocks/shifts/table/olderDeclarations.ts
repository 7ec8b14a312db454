import { createContext } from 'react'
import type { ApiGetOptions } from '@/core/api/request'
import type { Shift } from '@/domain/records/shifts'
import { describeDeclaredRead } from '../declaredShiftsRead'

/** How to read who didn't work long ago, of the shifts of a list; none when all of them are in the store. */
export function describeOlderRead(
  shifts: readonly Shift[],
  firstStoredDate: string,
): ApiGetOptions | undefined {
  const older = shifts.filter(({ date, status }) => status === 'Declared' && date < firstStoredDate)
  return older.length ? describeDeclaredRead(older) : undefined
}

/** Those of the list around, with what was declared for them. */
export const OlderShiftsContext = createContext<readonly Shift[]>([])
