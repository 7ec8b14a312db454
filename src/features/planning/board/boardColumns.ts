import type { PlanningShift } from './planningContext'

/** A column of the board with its place among the dates. */
export interface BoardColumn {
  shift: PlanningShift
  isFirstOfDate: boolean
  /** Every second date has another shade. */
  isOdd: boolean
}

/** The shifts stand in the order of their dates. */
export function listBoardColumns(shifts: readonly PlanningShift[]): BoardColumn[] {
  let dates = 0
  return shifts.map((shift, index) => {
    const isFirstOfDate = shift.date !== shifts[index - 1]?.date
    if (isFirstOfDate) dates++
    return { shift, isFirstOfDate, isOdd: dates % 2 === 0 }
  })
}
