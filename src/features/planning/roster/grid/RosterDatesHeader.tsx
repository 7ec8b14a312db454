import styled from '@emotion/styled'
import { isWeekend } from '@/core/dates/calendar'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import type { ApiDate } from '@/domain/records/values'
import { borderLine, fontFamily, fontSize, ownProps, readableColor } from '@/ui/theme/styles'
import { planningTransition } from '../../board/planningTransition'
import { useRoster } from '../rosterContext'

/** The dates above their columns. */
export function RosterDatesHeader() {
  const { viewDates } = useRoster()
  const today = useToday()
  return (
    <Dates>
      {viewDates.map((date) => (
        <RosterDateHeaderCell key={date} date={date} isToday={date === today} />
      ))}
    </Dates>
  )
}

function RosterDateHeaderCell({ date, isToday }: { date: ApiDate; isToday: boolean }) {
  const { formatDate } = useLocale()
  const { columnWidth } = useRoster().sections.dates
  const isNarrow = columnWidth < 60
  return (
    <Cell
      isWeekend={isWeekend(date)}
      aria-current={isToday ? 'date' : undefined}
      style={{ width: columnWidth }}
    >
      <span>{formatDate(date, isNarrow ? 'cccccc' : 'cccc')}</span>
      <DayNumber>{formatDate(date, 'd')}</DayNumber>
      <span>{formatDate(date, isNarrow ? 'MMM' : 'MMMM')}</span>
    </Cell>
  )
}

/** The cells have no room beside their scrollbar, the header does. */
const Dates = styled.div`
  display: flex;
  width: max-content;
  height: 100%;
  padding-right: 40px;
`

const Cell = styled('div', ownProps())<{ isWeekend: boolean }>`
  flex: none;
  display: flex;
  flex-direction: column;
  align-items: center;
  justify-content: center;
  border-left: ${borderLine};
  color: ${({ isWeekend, theme }) => readableColor(isWeekend ? 'muted' : 'body')({ theme })};
  font-size: ${fontSize(0)};
  line-height: 1.3;
  ${planningTransition('width')}
`

const DayNumber = styled.span`
  font-family: ${fontFamily('heading')};
  font-size: 1.125rem;

  [aria-current] > & {
    color: ${readableColor('secondary')};
  }
`
