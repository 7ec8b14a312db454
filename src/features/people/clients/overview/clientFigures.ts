import { isSameISOWeek } from '@/core/dates/calendar'
import type { Shift } from '@/domain/records/shifts'
import { isOpenShift } from '@/domain/shifts/rules'

const countDistinct = (values: readonly unknown[]) => new Set(values).size

/** The open shifts of a client, and those that are booked in the current week. */
export function summarizeClientShifts(shifts: readonly Shift[], now: Date) {
  const open = shifts.filter(isOpenShift)
  const booked = shifts.filter(({ status, date }) => status === 'Booked' && isSameISOWeek(date, now))
  return {
    open,
    openLocations: countDistinct(open.map(({ location_id }) => location_id)),
    booked,
    bookedWorkers: countDistinct(booked.map(({ worker_id }) => worker_id)),
  }
}
