import { groupBy } from 'es-toolkit'
import type { Shift } from '@/domain/records/shifts'
import { readDayTimes } from '@/domain/shifts/dayTimes'
import { isNotCancelledShift, isSameWork } from '@/domain/shifts/rules'
import type { ShiftImportRow } from './shiftImportRequest'

export type PlannedShift = Pick<Shift, 'starts_at' | 'ends_at' | 'location_id' | 'role_id' | 'status'>

/** The rows that have their shift already, as after an import of the same sheet. */
export function findPlannedRows(
  rows: readonly ShiftImportRow[],
  shifts: readonly PlannedShift[],
): ShiftImportRow[] {
  const shiftsByStart = groupBy(shifts.filter(isNotCancelledShift), ({ starts_at }) => starts_at)
  return rows.filter((row) => {
    // the platform tells what is missing
    if (!row.date || !row.start_time || !row.end_time) return false
    const { starts_at, ends_at } = readDayTimes(row.date, row)
    const { location_id, role_id } = row
    return shiftsByStart[starts_at]?.some(
      (shift) => location_id && role_id && isSameWork(shift, { starts_at, ends_at, location_id, role_id }),
    )
  })
}
