/*
 * Maps each calendar view to the component that draws it. The components read the date and the
 * view settings from the calendar context themselves, so the caller hands over only the size. The
 * views of days and of a week both end in DayColumns and differ just in how they work out the date
 * range.
 */
import type { ComponentType } from 'react'
import { parseDate } from '@/core/dates/parse'
import { useToday } from '@/core/dates/useToday'
import { useCalendar } from '@/ui/calendar/context'
import { MonthCalendar } from '@/ui/calendar/month/MonthCalendar'
import { getViewDateRange } from '@/ui/calendar/viewRange'
import { NotImplementedNotice } from '@/ui/primitives/notices/NotImplementedNotice'
import type { CalendarView } from './calendarView'
import { DayColumns } from './DayColumns'
import { ShiftGroupList } from './ShiftGroupList'
import { getShownWeek } from './weekRange'

interface CalendarViewProps {
  /** The room that there is, in pixels. */
  viewWidth: number
  viewHeight: number
}

function DaysView(size: CalendarViewProps) {
  // Serves both TwoDays and TenDays: the range follows from currentView in the context, not from
  // the key under which the component was found.
  const { currentDate = new Date(), currentView = 'TwoDays', hideWeekend } = useCalendar()
  return <DayColumns {...size} dateRange={getViewDateRange(currentDate, currentView, hideWeekend)} />
}

function WeekView(size: CalendarViewProps) {
  const { currentDate = new Date(), hideWeekend } = useCalendar()
  const today = parseDate(useToday())
  // If currentDate is today, the week starts there instead of at its usual first day: on a
  // Wednesday it runs from that Wednesday up to the next Tuesday.
  return <DayColumns {...size} dateRange={getShownWeek(currentDate, today, hideWeekend)} />
}

function MonthView(size: CalendarViewProps) {
  const { currentDate = new Date() } = useCalendar()
  return <MonthCalendar {...size} month={currentDate} />
}

function ListView() {
  const { primaryType } = useCalendar()
  return primaryType === 'Shift' ? (
    <ShiftGroupList />
  ) : (
    <NotImplementedNotice message={`Not implemented: ${primaryType}`} />
  )
}

/** What draws each view; the calendar around it says of what. */
export const calendarViews: Record<CalendarView, ComponentType<CalendarViewProps>> = {
  TwoDays: DaysView,
  Week: WeekView,
  TenDays: DaysView,
  Month: MonthView,
  List: ListView,
}
