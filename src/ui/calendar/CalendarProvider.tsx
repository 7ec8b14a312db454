/*
 * Hands a page's settings and its events down in two separate contexts, and puts the single
 * selection around the children inside both.
 */
import type { ReactNode } from 'react'
import { hasSameMembers, useSteadyValue } from '@/core/util/useSteadyValue'
import { SelectionProvider } from '../selection/SelectionProvider'
import {
  CalendarContext,
  type CalendarContextValue,
  type CalendarEvents,
  CalendarEventsContext,
} from './context'

type CalendarProviderProps = Partial<CalendarContextValue> & CalendarEvents & { children?: ReactNode }

/** Tells the calendar views below it what to show, and keeps the selected event group in the address. */
export function CalendarProvider({ events, groupedEvents, children, ...calendar }: CalendarProviderProps) {
  // A new object on each render would make all its readers render again, so it is compared by its
  // members first. A primaryType from the page replaces 'Shift'.
  const value = useSteadyValue<CalendarContextValue>({ primaryType: 'Shift', ...calendar }, hasSameMembers)
  return (
    <CalendarContext value={value}>
      <CalendarEventsContext value={useSteadyValue({ events, groupedEvents }, hasSameMembers)}>
        <SelectionProvider mode="Single" queryParam="selectie">
          {children}
        </SelectionProvider>
      </CalendarEventsContext>
    </CalendarContext>
  )
}
