import { isEqual, mapValues, pick } from 'es-toolkit'
import type { DeclareShiftsRequest, ShiftDeclaration } from '@/domain/actions/declarations'
import type { CorrectionValues } from '@/domain/declarations/corrections'
import { workedTimes } from '@/domain/declarations/declaredShifts'
import type { Shift } from '@/domain/records/shifts'
import { listRows, type RecordRows } from '@/ui/forms/recordRows'

export interface DeclareShiftValues extends ShiftDeclaration {
  /** The row shows; it isn't sent. */
  is_skipped?: boolean
}

export interface DeclareShiftsData extends Omit<DeclareShiftsRequest, 'shifts'> {
  shifts: RecordRows<DeclareShiftValues>
}

const workFields = [...workedTimes, 'expenses'] as const

type DeclaredRow = Pick<
  CorrectionValues,
  | (typeof workFields)[number]
  | ('is_cancelled' | 'cancellation_reason' | 'cancellation_comments' | 'comments')
>

/**
 * A row shows what was worked, or else the reason why nobody did. The other is as the form started, whatever was typed
 * before.
 */
export function withoutUnseenFields<Row extends DeclaredRow>(row: Row, start: Row | undefined): Row {
  if (!start) return row
  if (row.is_cancelled) return { ...row, ...pick(start, workFields), comments: '' }
  const { cancellation_reason, cancellation_comments } = start
  return { ...row, cancellation_reason, cancellation_comments }
}

/** The same for all rows of a form. */
export const settleAbsences = (
  { shifts, ...data }: DeclareShiftsData,
  start: DeclareShiftsData,
): DeclareShiftsData => ({
  ...data,
  shifts: mapValues(shifts, (row, id) => withoutUnseenFields(row, start.shifts[id])),
})

const timeFields = [
  'starts_at',
  'ends_at',
  'on_call_starts_at',
  'on_call_ends_at',
  'hours_breaktime',
] as const

/** Whether its times are others than it started with. */
export const isModified = (row: DeclareShiftValues, start: DeclareShiftValues | undefined): boolean =>
  timeFields.some((field) => (row[field] || null) !== (start?.[field] || null))

/** A comment that was asked for with other times, and has no field in its row, goes with them. */
export const withoutLooseComments = (
  { shifts, ...data }: DeclareShiftsData,
  start: DeclareShiftsData,
): DeclareShiftsData => ({
  ...data,
  shifts: mapValues(shifts, (row, id) =>
    isModified(row, start.shifts[id]) ? row : { ...row, comments: start.shifts[id]?.comments ?? null },
  ),
})

/** As it reads once it has been stored. */
export const toStoredRow = (row: DeclareShiftValues | undefined): unknown =>
  row && JSON.parse(JSON.stringify(row))

/**
 * Whether a row is sent: not when it is skipped. Of rows that were declared before, which come with what they
 * started from, only those that were changed: the others would wait for their client anew, whoever has an objection or
 * an answer to give.
 */
export const isSent = (
  row: DeclareShiftValues,
  { auto_approve }: Pick<DeclareShiftsData, 'auto_approve'>,
  declared?: RecordRows<DeclareShiftValues>,
): boolean =>
  !row.is_skipped &&
  (!declared || Boolean(auto_approve) || !isEqual(toStoredRow(row), toStoredRow(declared[row.shift_id])))

export const toDeclareRequest = (
  { shifts: rows, ...data }: DeclareShiftsData,
  shifts: readonly Shift[],
  declared?: RecordRows<DeclareShiftValues>,
): DeclareShiftsRequest => ({
  ...data,
  shifts: listRows(shifts, rows)
    .filter((row) => isSent(row, data, declared))
    .map(({ is_skipped, ...shift }) => shift),
})
