import { createContext, useContext } from 'react'
import type { AvailabilityByDate } from '@/domain/availability/useWorkerAvailability'
import type { Optation, Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'

/** An open shift that the worker has responded to. */
export type OptatedShift = Shift & { optation: Optation }

/** The work and the availability of one worker. */
export interface WorkerCalendar {
  worker: Worker
  /** Also the declared ones, in order of time. */
  bookedShifts: readonly Shift[]
  /** In order of time. */
  optatedShifts: readonly OptatedShift[]
  availability: AvailabilityByDate
  showBookedShiftDetailsModal: (shift: Shift) => void
  showEditAvailabilityModal: (date: ApiDate) => void
}

export const WorkerCalendarContext = createContext<WorkerCalendar | null>(null)

export function useWorkerCalendar(): WorkerCalendar {
  const calendar = useContext(WorkerCalendarContext)
  if (!calendar) throw new Error('useWorkerCalendar needs a WorkerCalendarProvider')
  return calendar
}
