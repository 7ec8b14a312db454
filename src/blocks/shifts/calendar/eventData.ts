import { createContext, useContext } from 'react'
import type { AvailabilityByDate } from '@/domain/availability/useWorkerAvailability'
import type { Optation, Worker } from '@/domain/records/people'
import type { GeoPoint } from '@/domain/records/values'

/** What a page tells the event cards of its calendar besides the events. */
export interface CalendarEventData {
  /** For a calendar whose shifts are all in one place. */
  hideLocation?: boolean
  geoLocation?: GeoPoint | null
  availability?: AvailabilityByDate
  optations?: readonly Pick<Optation, 'id' | 'status' | 'shift_id'>[]
  worker?: Worker | null
}

export const CalendarEventDataContext = createContext<CalendarEventData>({})

export const useCalendarEventData = (): CalendarEventData => useContext(CalendarEventDataContext)
