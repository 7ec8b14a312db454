import styled from '@emotion/styled'
import { add, addDays, startOfISOWeek, sub } from '@/core/dates/calendar'
import { toApiDate } from '@/core/dates/parse'
import { CalendarPeriodNavigator } from '@/ui/calendar/CalendarPeriodNavigator'
import { MonthCalendar } from '@/ui/calendar/month/MonthCalendar'
import { PeriodSlide } from '@/ui/calendar/PeriodSlide'
import { DatePickerDay } from '@/ui/calendar/picker/DatePickerDay'
import { type DateRange, toDayRange } from '@/ui/calendar/viewRange'
import { space } from '@/ui/theme/styles'
import { useDaySwipe } from './useDaySwipe'

interface WorkerCalendarMonthPaneProps {
  viewDate: Date
  onChangeViewDate: (date: Date) => void
  onSelectDate: (date: Date) => void
  /** What the calendar has, in pixels; unknown at first. */
  room: { width: number; height: number } | undefined
}

/** In pixels: a lower calendar shows three weeks, which leaves room for the list. */
const lowHeight = 525
const gridSize = { width: 400, height: 300 }

/** The height is for as many weeks as a month can have. */
const mostWeeks = 6

export const isCompact = (height: number | undefined): boolean => height !== undefined && height <= lowHeight

/** From the Monday of a date's week through the Sunday two weeks later. */
export function getThreeWeeks(date: Date): DateRange {
  const monday = startOfISOWeek(date)
  return toDayRange([monday, addDays(monday, 20)])
}

/** The days to choose from; a swipe turns to those before or after. */
export function WorkerCalendarMonthPane(props: WorkerCalendarMonthPaneProps) {
  const { viewDate, onChangeViewDate, onSelectDate, room } = props
  const threeWeeks = isCompact(room?.height) ? getThreeWeeks(viewDate) : undefined
  const step = threeWeeks ? { weeks: 2 } : { months: 1 }
  const period = toApiDate(threeWeeks?.[0] ?? viewDate).slice(0, threeWeeks ? 10 : 7)
  const { selectDate, swipeHandlers } = useDaySwipe({
    onStep: (direction) => onChangeViewDate((direction > 0 ? add : sub)(viewDate, step)),
    onSelectDate,
  })
  return (
    <Column>
      <CalendarPeriodNavigator
        date={viewDate}
        onChange={onChangeViewDate}
        duration={step}
        customDateRange={threeWeeks}
        short={Boolean(threeWeeks)}
        forSyncShifts
        style={{ justifyContent: 'center' }}
      />
      <Days period={period} {...swipeHandlers}>
        <MonthCalendar
          plain
          hideWeekNumbers
          disableMultiDaySelection
          month={viewDate}
          customDateRange={threeWeeks}
          viewWidth={Math.min(gridSize.width, room?.width ?? gridSize.width)}
          viewHeight={gridSize.height}
          weeksInView={mostWeeks}
          DateComponent={DatePickerDay}
          onSelectDate={selectDate}
        />
      </Days>
    </Column>
  )
}

const Column = styled.div`
  flex: none;
  display: flex;
  flex-direction: column;
  align-items: center;
  gap: ${space(2)};
  overflow: hidden;
`

const Days = styled(PeriodSlide)`
  /* sideways is a swipe, up and down the page moves */
  && td[role='gridcell'] {
    touch-action: pan-y;
  }
`
