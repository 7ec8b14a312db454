import { createContext, type ReactNode, useContext } from 'react'
import type { TooltipProps } from '../overlays/Tooltip'
import type { CalendarEvent, CalendarEventGroup } from './events/calendarEvent'
import type { DateBounds, DayStates } from './month/dayState'
import type { CalendarView } from './viewRange'

/** One stretch of days of an event group, to be drawn as a card. */
export interface EventCardProps<Item = unknown> {
  group: CalendarEventGroup<Item>
  dates: readonly Date[]
  cellSize: CellSize
}

/** In pixels. */
export interface CellSize {
  width: number
  height: number
}

/** What a day that can't be chosen says about it. */
export type DisabledDateMessage = string | Omit<TooltipProps, 'trigger'>

/** What a calendar page tells its views. */
export interface CalendarContextValue extends DateBounds {
  /** The kind of the events. */
  primaryType: string
  currentView?: CalendarView
  currentDate?: Date
  hideWeekend?: boolean
  /** How the events were grouped. */
  groupByKey?: string
  /** Gets the records of a group that is clicked twice. */
  onDoubleClick?(records: readonly unknown[]): void
  /** Draws a group of the page's own types, mostly as an `EventGroupCard`. */
  renderEventGroup?(card: EventCardProps): ReactNode
  dayStates?: DayStates
  disabledDateMessage?: DisabledDateMessage
  /** A route that a disabled day leads to. */
  disabledDateUri?: string
}

export const CalendarContext = createContext<CalendarContextValue>({ primaryType: 'Shift' })

export const useCalendar = (): CalendarContextValue => useContext(CalendarContext)

/** What a calendar draws; apart, so that a card stays at rest while others change. */
export interface CalendarEvents {
  events?: readonly CalendarEvent[]
  groupedEvents?: readonly CalendarEventGroup[]
}

export const CalendarEventsContext = createContext<CalendarEvents>({})

export const useCalendarEvents = (): CalendarEvents => useContext(CalendarEventsContext)
