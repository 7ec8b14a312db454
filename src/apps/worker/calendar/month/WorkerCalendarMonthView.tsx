import styled from '@emotion/styled'
import { useMemo, useState } from 'react'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { useToday } from '@/core/dates/useToday'
import { replaceQueryParam } from '@/core/query/replaceQueryParam'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useHistory } from '@/core/router/context'
import { CalendarProvider } from '@/ui/calendar/CalendarProvider'
import { useElementSize } from '@/ui/layout/useElementSize'
import { space } from '@/ui/theme/styles'
import { useWorkerCalendar } from '../context'
import { DateEventList } from '../DateEventList'
import { buildWorkerDayStates } from '../dayStates'
import { WorkerCalendarMonthPane } from './WorkerCalendarMonthPane'

const dateParameter = 'datum'

/** A month with a mark on each date that has something, and the list of the chosen one. */
export function WorkerCalendarMonthView() {
  const { bookedShifts, optatedShifts, availability } = useWorkerCalendar()
  const history = useHistory()
  const [dateInAddress] = useQueryParam({ name: dateParameter, castAs: 'Date' })
  const today = useToday()
  const selectedDate = dateInAddress ? toApiDate(dateInAddress) : today
  const [viewDate, setViewDate] = useState(() => parseDate(selectedDate))
  const [lastDay, setLastDay] = useState(today)
  if (lastDay !== today) {
    setLastDay(today)
    // a calendar that was left open at today's month goes on to that of the new day
    const isAtToday = toApiDate(viewDate).slice(0, 7) === lastDay.slice(0, 7)
    if (!dateInAddress && isAtToday) setViewDate(parseDate(today))
  }
  const { ref, size } = useElementSize()
  const dayStates = useMemo(
    () => buildWorkerDayStates({ bookedShifts, optatedShifts, availability }, selectedDate),
    [bookedShifts, optatedShifts, availability, selectedDate],
  )
  return (
    <Column ref={ref}>
      <CalendarProvider currentDate={viewDate} currentView="Week" dayStates={dayStates}>
        <WorkerCalendarMonthPane
          viewDate={viewDate}
          onChangeViewDate={setViewDate}
          // the way back leaves the calendar, however many dates were looked at
          onSelectDate={(date) => replaceQueryParam(history, dateParameter, toApiDate(date))}
          room={size}
        />
      </CalendarProvider>
      <DateEventList date={selectedDate} />
    </Column>
  )
}

const Column = styled.div`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  gap: ${space(3)};
  min-height: 0;
  overflow: hidden auto;
`
