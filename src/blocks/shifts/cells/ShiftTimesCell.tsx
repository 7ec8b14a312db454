/*
 * Adapts the row prop of a table cell to ShiftTimes.
 */
import { ShiftTimes } from '@/domain/labels/ShiftTimes'
import type { Shift } from '@/domain/records/shifts'

export const ShiftTimesCell = ({ row: shift }: { row: Shift }) => <ShiftTimes shift={shift} />
