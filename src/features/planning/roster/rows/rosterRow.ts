import type { AvailabilityByDate } from '@/domain/availability/useWorkerAvailability'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'

export type ShiftsByDate = Record<ApiDate, Shift[]>

export interface WorkerShifts {
  booked: Shift[]
  /** Open shifts that planners have the worker in mind for. */
  concept: Shift[]
  by_date: { booked: ShiftsByDate; concept: ShiftsByDate }
}

/** A worker with what the roster shows of the period. */
export interface RosterRow extends Worker {
  shifts: WorkerShifts
  availability: {
    by_date: AvailabilityByDate
    available_dates: ApiDate[]
    unavailable_dates: ApiDate[]
  }
  /** The available dates less the unavailable ones. */
  availability_score: number
  available_hours: number
  /** In kilometres. */
  distance_to_location?: number
  /** In pixels. */
  rowHeight: number
}
