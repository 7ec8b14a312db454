import { useApiQuery } from '@/core/actions/useApiQuery'
import { filterFromObject } from '@/core/filter/query'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { useStoredShifts } from './useStoredShifts'

/** Whether any shift has the record in the field, however long ago; undefined until that is known. */
export function useHasShifts(
  field: 'job_id' | 'payout_method_id',
  id: RecordId | undefined,
): boolean | undefined {
  const hasRecord = (shift: Shift) => shift[field] === id
  const isInStore = useStoredShifts(id !== undefined).some(hasRecord)
  // of the earlier shifts only the platform knows
  const { pageInfo } = useApiQuery(
    '/resources/shifts',
    { filter: filterFromObject({ [field]: id }), pageSize: 1 },
    { enabled: id !== undefined && !isInStore },
  )
  if (id === undefined || isInStore) return isInStore
  return pageInfo && Boolean(pageInfo.totalRecords)
}
