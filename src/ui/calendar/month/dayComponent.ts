import type { ComponentType } from 'react'
import type { DisabledDateMessage } from '../context'
import type { CalendarEvent } from '../events/calendarEvent'
import type { DayState } from './dayState'

/** What the component of a day gets to draw it; the size is that of its cell, in pixels. */
export interface DayComponentProps {
  availableWidth: number
  availableHeight: number
  date: Date
  dayState: DayState
  events: readonly CalendarEvent[]
  disabledDateMessage?: DisabledDateMessage
  disabledDateUri?: string
}

export type DayComponent = ComponentType<DayComponentProps>

/** Heads a column, or a row. */
export type DateHeaderComponent = ComponentType<{ date: Date }>
