import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import { add, type Duration, endOfMonth, startOfISOWeek, sub } from '@/core/dates/calendar'
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { fontSize, fontWeight, ownProps, space } from '../theme/styles'
import { PeriodSteps } from './PeriodSteps'
import { useShiftSyncCutoffDate } from './useShiftSyncCutoffDate'
import type { DateRange } from './viewRange'

interface CalendarPeriodNavigatorProps extends Omit<ComponentProps<'div'>, 'onChange'> {
  date: Date
  onChange: (date: Date) => void
  /** A step: `{ weeks: 1 }`. Steps of weeks lead to Mondays. */
  duration: Duration
  /** Shown in place of the month. */
  customDateRange?: DateRange
  short?: boolean
  vertical?: boolean
  /** Goes back no further than the synchronised store holds shifts. */
  forSyncShifts?: boolean
}

/** Steps through a calendar's periods. */
export function CalendarPeriodNavigator({
  date,
  onChange,
  duration,
  customDateRange,
  short = false,
  vertical = false,
  forSyncShifts = false,
  ...container
}: CalendarPeriodNavigatorProps) {
  const { formatDate, formatDateRange } = useLocale()
  const cutoffDate = useShiftSyncCutoffDate()
  const previous = sub(date, duration)
  // a month of which only the end is known can be seen too
  const lastDay = duration.months ? endOfMonth(previous) : previous
  const isCutOff = forSyncShifts && lastDay < cutoffDate

  const goTo = (next: Date) => onChange(duration.weeks ? startOfISOWeek(next) : next)
  const label = customDateRange
    ? formatDateRange(...customDateRange, { short })
    : formatDate(date, short ? 'MMM yyyy' : dateFormats.monthAndYear)

  return (
    <Bar vertical={vertical} {...container}>
      <PeriodSteps
        date={date}
        onChangeDate={onChange}
        onStep={(direction) => goTo(direction < 0 ? previous : add(date, duration))}
        isCutOff={isCutOff}
      />
      <Label aria-live="polite">{label}</Label>
    </Bar>
  )
}

const Bar = styled('div', ownProps())<{ vertical: boolean }>`
  display: flex;
  flex-wrap: wrap;
  flex-direction: ${({ vertical }) => (vertical ? 'column' : 'row')};
  align-items: ${({ vertical }) => (vertical ? 'flex-start' : 'center')};
  gap: ${space(1)};
`

const Label = styled.span`
  font-size: ${fontSize(1)};
  font-weight: ${fontWeight('bold')};
  white-space: nowrap;
`
