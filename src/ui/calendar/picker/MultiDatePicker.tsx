import { useMemo, useState } from 'react'
import { toApiDate } from '@/core/dates/parse'
import { useIsTouchOrSmallScreen } from '../../layout/breakpoints'
import { CalendarProvider } from '../CalendarProvider'
import type { CalendarContextValue } from '../context'
import { CompactWeekNumber } from '../month/dateHeaders'
import type { DateBounds, DayStates } from '../month/dayState'
import type { MonthCalendarProps } from '../month/MonthCalendar'
import { DatePickerDay } from './DatePickerDay'
import { DatePickerMonthPager } from './DatePickerMonthPager'
import { DatePickerMonths } from './DatePickerMonths'
import { changePickedDates } from './pickedDates'

type MonthProps = Partial<Omit<MonthCalendarProps, 'month' | 'ref' | 'onSelectDate'>>

interface MultiDatePickerProps extends MonthProps, DateBounds {
  dates?: readonly Date[]
  onChange: (dates: Date[]) => void
  /** In the first month shown; today by default. */
  defaultDate?: Date
  /** Shows months before that of the date, not after it: for days gone by. */
  endWithDefaultDate?: boolean
  dayStates?: DayStates
  /** What else the calendar around the months tells them. */
  calendar?: Partial<CalendarContextValue>
}

const noDates: readonly Date[] = []

/** Picks any number of days, in as many months as there is room for. */
export function MultiDatePicker({
  dates = noDates,
  onChange,
  defaultDate,
  endWithDefaultDate,
  minDate,
  maxDate,
  dayStates,
  calendar,
  ...months
}: MultiDatePickerProps) {
  const [month, setMonth] = useState<Date>(() => defaultDate ?? new Date())
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const shownStates = useMemo(() => markSelected(dayStates, dates), [dayStates, dates])
  const picker = {
    plain: true,
    hideWeekNumbers: true,
    DateComponent: DatePickerDay,
    WeekNumberComponent: CompactWeekNumber,
    ...months,
    month,
    onChangeMonth: setMonth,
    onSelectDate: (days: Date[], select: boolean) => onChange(changePickedDates(dates, days, select)),
  }
  return (
    <CalendarProvider
      currentDate={month}
      currentView="Month"
      dayStates={shownStates}
      minDate={minDate}
      maxDate={maxDate}
      {...calendar}
    >
      {isTouchOrSmall ? (
        <DatePickerMonthPager {...picker} />
      ) : (
        <DatePickerMonths {...picker} endWithMonth={endWithDefaultDate} />
      )}
    </CalendarProvider>
  )
}

/** A picked day stays open when the bounds move past it: nobody could take it back otherwise. */
const markSelected = (dayStates: DayStates | undefined, dates: readonly Date[]): DayStates => ({
  ...dayStates,
  ...Object.fromEntries(
    dates
      .map((date) => toApiDate(date))
      .map((key) => [key, { ...dayStates?.[key], isSelected: true, isDisabled: false }]),
  ),
})
