import { type ReactNode, useState } from 'react'
import { SelectionProvider } from '../selection/SelectionProvider'
import { CalendarContext, type CalendarContextValue } from './context'

type CalendarProviderProps = Partial<CalendarContextValue> & { children?: ReactNode }

/** Tells the calendar views below it what to show, and keeps the selected event group in the address. */
export function CalendarProvider({ children, ...calendar }: CalendarProviderProps) {
  const value = useUnlessChanged({ primaryType: 'Shift', ...calendar })
  return (
    <CalendarContext value={value}>
      <SelectionProvider mode="Single" queryParam="selectie">
        {children}
      </SelectionProvider>
    </CalendarContext>
  )
}

/** The earlier value while all its fields are the same. */
function useUnlessChanged(next: CalendarContextValue): CalendarContextValue {
  const [value, setValue] = useState(next)
  const names = Object.keys({ ...value, ...next }) as (keyof CalendarContextValue)[]
  if (names.every((name) => Object.is(value[name], next[name]))) return value
  setValue(next)
  return next
}
