import type { ReactNode } from 'react'
import { hasSameMembers, useSteadyValue } from '@/core/util/useSteadyValue'
import { SelectionProvider } from '../selection/SelectionProvider'
import { CalendarContext, type CalendarContextValue } from './context'

type CalendarProviderProps = Partial<CalendarContextValue> & { children?: ReactNode }

/** Tells the calendar views below it what to show, and keeps the selected event group in the address. */
export function CalendarProvider({ children, ...calendar }: CalendarProviderProps) {
  const value = useSteadyValue<CalendarContextValue>({ primaryType: 'Shift', ...calendar }, hasSameMembers)
  return (
    <CalendarContext value={value}>
      <SelectionProvider mode="Single" queryParam="selectie">
        {children}
      </SelectionProvider>
    </CalendarContext>
  )
}
