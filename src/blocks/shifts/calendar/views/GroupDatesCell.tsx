import styled from '@emotion/styled'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import type { CalendarEventGroup } from '@/ui/calendar/events/calendarEvent'
import { datesInRange, toDayRange } from '@/ui/calendar/viewRange'
import { ownProps, readableColor } from '@/ui/theme/styles'

/** From the first to the last date of a group, with a dot for each day: those between may be free. */
export function GroupDatesCell({ row: { dates } }: { row: Pick<CalendarEventGroup, 'dates'> }) {
  const { formatDate } = useLocale()
  const [first, last] = [dates[0], dates.at(-1)]
  if (!first || !last) return null
  if (first === last) return formatDate(first)
  const days = datesInRange(toDayRange([parseDate(first), parseDate(last)])).map((date) => toApiDate(date))
  return (
    <div>
      {formatDate(first)} - {formatDate(last)}
      <Dots aria-hidden>
        {days.map((day) => (
          <Dot key={day} isOn={dates.includes(day)} />
        ))}
      </Dots>
    </div>
  )
}

const Dots = styled.span`
  display: flex;
  flex-wrap: wrap;
  gap: 2px;
`

const Dot = styled('span', ownProps())<{ isOn: boolean }>`
  width: 3px;
  height: 3px;
  border-radius: 1px;
  background: ${({ isOn, theme }) => readableColor(isOn ? 'success' : 'muted')({ theme })};
  opacity: ${({ isOn }) => (isOn ? 1 : 0.5)};
`
