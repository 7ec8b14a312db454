import styled from '@emotion/styled'
import { isWeekend } from '@/core/dates/calendar'
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { isToday } from '@/ui/calendar/month/dayState'
import { fontSize, fontWeight, ownProps, readableColor, space, surfaceBackground } from '@/ui/theme/styles'

export function TimetableDayHeader({ date }: { date: Date }) {
  const { formatDate } = useLocale()
  return (
    <Cell
      ref={isToday(date) ? bringIntoView : undefined}
      role="columnheader"
      isToday={isToday(date)}
      isWeekend={isWeekend(date)}
    >
      <span>{formatDate(date, dateFormats.weekDay)}</span>
      <strong>{formatDate(date, 'd MMM')}</strong>
    </Cell>
  )
}

/** Not every screen has room for a whole week. */
const bringIntoView = (element: HTMLElement | null) =>
  element?.scrollIntoView?.({ block: 'nearest', inline: 'nearest', behavior: 'instant' })

const Cell = styled('div', ownProps())<{ isToday: boolean; isWeekend: boolean }>`
  display: flex;
  flex-direction: column;
  min-width: 0;
  padding: ${space(2)};
  color: ${({ isToday, theme }) => readableColor(isToday ? 'primary' : 'secondary')({ theme })};
  ${({ isWeekend, theme }) => isWeekend && `background: ${surfaceBackground('TableRowOdd')({ theme })};`}

  > strong {
    font-weight: ${fontWeight('bold')};
  }

  > span {
    font-size: ${fontSize(1)};
  }
`
