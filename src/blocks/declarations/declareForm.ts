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

/** Declares those of the shifts that aren't skipped. */
export const toDeclareRequest = (
  { shifts: rows, ...data }: DeclareShiftsData,
  shifts: readonly Shift[],
): DeclareShiftsRequest => ({
  ...data,
  shifts: listRows(shifts, rows)
    .filter(({ is_skipped }) => !is_skipped)
    .map(({ is_skipped, ...shift }) => shift),
})
