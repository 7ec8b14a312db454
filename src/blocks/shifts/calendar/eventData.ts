import { groupBy } from 'es-toolkit/array'
import { createContext, useContext } from 'react'
import type { AvailabilityByDate } from '@/domain/availability/useWorkerAvailability'
import type { Optation, Worker } from '@/domain/records/people'
import type { GeoPoint, RecordId } from '@/domain/records/values'

export type CalendarOptation = Pick<Optation, 'id' | 'status' | 'shift_id' | 'worker_id'>

type OptationsByShift = Readonly<Record<RecordId, CalendarOptation[] | undefined>>

/** What a page tells the event cards of its calendar besides the events. */
export interface CalendarEventData {
  /** For a calendar whose shifts are all in one place. */
  hideLocation?: boolean
  geoLocation?: GeoPoint | null
  availability?: AvailabilityByDate
  optations?: readonly CalendarOptation[]
  worker?: Worker | null
}

export const CalendarEventDataContext = createContext<CalendarEventData>({})

export const useCalendarEventData = (): CalendarEventData => useContext(CalendarEventDataContext)

const noOptations: readonly CalendarOptation[] = []
const groupedOptations = new WeakMap<typeof noOptations, OptationsByShift>()

/** The reactions that still count, by shift; grouped once for all cards of a calendar. */
export function useActiveOptations(): OptationsByShift {
  const { optations = noOptations } = useCalendarEventData()
  const known = groupedOptations.get(optations)
  if (known) return known
  const active = optations.filter(({ status }) => status === 'Active')
  const byShift = groupBy(active, ({ shift_id }) => shift_id)
  groupedOptations.set(optations, byShift)
  return byShift
}
