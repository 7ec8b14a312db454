import { isEqual } from 'es-toolkit'
import type { DeclareShiftsRequest, ShiftDeclaration } from '@/domain/actions/declarations'
import type { Shift } from '@/domain/records/shifts'
import { listRows, type RecordRows } from '@/ui/forms/recordRows'

export interface DeclareShiftValues extends ShiftDeclaration {
  /** The row shows; it isn't sent. */
  is_skipped?: boolean
}

export interface DeclareShiftsData extends Omit<DeclareShiftsRequest, 'shifts'> {
  shifts: RecordRows<DeclareShiftValues>
}

/** As it reads once it has been stored. */
export const toStoredRow = (row: DeclareShiftValues | undefined): unknown =>
  row && JSON.parse(JSON.stringify(row))

/** Declares those of the shifts that aren't skipped; with what the rows started from, only what was changed. */
export const toDeclareRequest = (
  { shifts: rows, ...data }: DeclareShiftsData,
  shifts: readonly Shift[],
  start?: RecordRows<DeclareShiftValues>,
): DeclareShiftsRequest => ({
  ...data,
  shifts: listRows(shifts, rows)
    .filter(
      (row) => !row.is_skipped && !(start && isEqual(toStoredRow(row), toStoredRow(start[row.shift_id]))),
    )
    .map(({ is_skipped, ...shift }) => shift),
})
