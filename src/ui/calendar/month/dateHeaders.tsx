/*
 * Draws the heads of a calendar's columns and rows: a short weekday whose full name is in its
 * title, and the ISO week number in two sizes.
 */
import styled from '@emotion/styled'
import { dateFormats, getIsoWeekNumber } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { fontSize, readableColor, space } from '../../theme/styles'

interface DateHeaderProps {
  date: Date
}

export function WeekdayHeaderCell({ date }: DateHeaderProps) {
  const { formatDate } = useLocale()
  return (
    <abbr title={formatDate(date, dateFormats.weekDay)}>{formatDate(date, dateFormats.weekDayShort)}</abbr>
  )
}

export const WeekNumberCell = ({ date }: DateHeaderProps) => <WeekNumber>{getIsoWeekNumber(date)}</WeekNumber>

export const CompactWeekNumber = ({ date }: DateHeaderProps) => (
  <TinyWeekNumber>{getIsoWeekNumber(date)}</TinyWeekNumber>
)

/**
 * Both styles stand below the components that use them, which works because they are only read
 * when a component is drawn.
 */
const WeekNumber = styled.span`
  display: block;
  padding: ${space(1)} 0;
  text-align: center;
  font-size: ${fontSize(1)};
`

const TinyWeekNumber = styled.span`
  font-size: ${fontSize(0)};
  color: ${readableColor('muted')};
`
