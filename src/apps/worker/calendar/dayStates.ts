import { toApiDate, toApiDateTime } from '@/core/dates/parse'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import type { DayState, DayStates } from '@/ui/calendar/month/dayState'
import type { WorkerCalendar } from './context'

/** The dates that a shift is on: the second one of a night too, unless it ends as that begins. */
export function listShiftDates({ starts_at, ends_at }: Pick<Shift, 'starts_at' | 'ends_at'>): ApiDate[] {
  const [first, last] = [starts_at, ends_at].map((moment) => toApiDate(moment))
  if (!first || !last || first === last || ends_at.slice(11, 16) === '00:00') return [first ?? '']
  return [first, last]
}

/** Whether a booked shift is still ahead: from today on, with the night before as long as it lasts. */
export function isPlannedFrom(today: ApiDate) {
  const now = toApiDateTime(new Date())
  return ({ date, ends_at }: Pick<Shift, 'date' | 'ends_at'>): boolean => date >= today || ends_at > now
}

type CalendarRecords = Pick<WorkerCalendar, 'bookedShifts' | 'optatedShifts' | 'availability'>

/** What the month marks on each date. */
export function buildWorkerDayStates(
  { bookedShifts, optatedShifts, availability }: CalendarRecords,
  selectedDate: ApiDate,
): DayStates {
  const states: Record<ApiDate, DayState> = {}
  const mark = (date: ApiDate, state: DayState) => {
    states[date] = { ...states[date], ...state }
  }
  for (const shift of bookedShifts) {
    const state = { hasBooking: true, ...(shift.status === 'Declared' && { hasDeclaredShift: true }) }
    for (const date of listShiftDates(shift)) mark(date, state)
  }
  for (const shift of optatedShifts) {
    for (const date of listShiftDates(shift)) mark(date, { hasOptation: true })
  }
  for (const [date, { type }] of Object.entries(availability)) {
    mark(date, type === 'Available' ? { isAvailable: true } : { isUnavailable: true })
  }
  mark(selectedDate, { isSelected: true })
  return states
}
