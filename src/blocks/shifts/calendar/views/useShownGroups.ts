/*
 * Narrows the event groups of the calendar to those with at least one date among the visible days.
 * The days come from the same range functions that the views draw with, so a change of range in
 * one place is needed in the other too.
 */
import { parseDate, toApiDate } from '@/core/dates/parse'
import { useToday } from '@/core/dates/useToday'
import { isSameValue } from '@/core/util/lists'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import { useCalendar, useCalendarEvents } from '@/ui/calendar/context'
import type { CalendarEventGroup } from '@/ui/calendar/events/calendarEvent'
import { datesInRange, getViewDateRange } from '@/ui/calendar/viewRange'
import { getShownWeek } from './weekRange'

const noGroups: readonly CalendarEventGroup[] = []

/** The event groups on the days that the calendar shows; a list shows all of them. */
export function useShownGroups(): readonly CalendarEventGroup[] {
  const { groupedEvents = noGroups } = useCalendarEvents()
  const days = useShownDays()
  const shown = groupedEvents.filter(({ dates }) => !days || dates.some((date) => days.has(date)))
  // The filter makes a new array on each render, even when the same groups are left.
  return useSteadyValue(shown, isSameValue)
}

function useShownDays(): ReadonlySet<string> | undefined {
  const { currentDate = new Date(), currentView = 'TwoDays', hideWeekend } = useCalendar()
  const today = parseDate(useToday())
  // Returns only after the hooks, as React needs them called in the same order on each render.
  if (currentView === 'List') return undefined
  const range =
    currentView === 'Week'
      ? getShownWeek(currentDate, today, hideWeekend)
      : getViewDateRange(currentDate, currentView, hideWeekend)
  // Holds strings, as a Set compares Date objects by identity and would not find an equal day.
  return new Set(datesInRange(range, hideWeekend).map((date) => toApiDate(date)))
}
