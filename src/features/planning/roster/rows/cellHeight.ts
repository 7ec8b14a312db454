import type { ApiDate } from '@/domain/records/values'
import type { RosterRow } from './rosterRow'

// all in pixels, for letters of the usual size
export const rosterShiftHeight = 42
export const rosterAvailabilityHeight = 20
export const rosterMinRowHeight = 48
export const rosterCellGap = 3
export const rosterCellPadding = 3

/** The height of a cell with so many chips. */
export const getHeightForChips = (shifts: number, availabilities = 0): number =>
  Math.max(
    shifts * rosterShiftHeight +
      availabilities * rosterAvailabilityHeight +
      rosterCellPadding * 2 +
      (shifts + availabilities - 1) * rosterCellGap,
    rosterMinRowHeight,
  )

type WorkerPlans = Pick<RosterRow, 'shifts' | 'availability'>

/** What a worker's cell needs to show all of a date. */
export function getRosterCellHeight(
  { shifts, availability }: WorkerPlans,
  date: ApiDate,
  showConceptBookings = true,
): number {
  const booked = shifts.by_date.booked[date]?.length ?? 0
  const concept = showConceptBookings ? (shifts.by_date.concept[date]?.length ?? 0) : 0
  return getHeightForChips(booked + concept, availability.by_date[date] ? 1 : 0)
}

/** The height of the worker's fullest cell. */
export function getRowHeight(plans: WorkerPlans, showConceptBookings: boolean): number {
  const { booked, concept } = plans.shifts.by_date
  const dates = Object.keys({ ...booked, ...concept, ...plans.availability.by_date })
  const heights = dates.map((date) => getRosterCellHeight(plans, date, showConceptBookings))
  return Math.max(rosterMinRowHeight, ...heights)
}
