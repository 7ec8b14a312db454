/*
 * Draws the controls above a timetable from the date it is given, and hands a newly chosen one to
 * `onChangeDate`. It keeps no date itself, so a step shows once the parent passes the new date
 * back in. The shown range and the steps both depend on `numberOfDays`.
 */
import styled from '@emotion/styled'
import { addDays } from '@/core/dates/calendar'
import { useLocale } from '@/core/i18n/locale'
import { PeriodSteps } from '@/ui/calendar/PeriodSteps'
import { useShiftSyncCutoffDate } from '@/ui/calendar/useShiftSyncCutoffDate'
import { fontWeight, space } from '@/ui/theme/styles'
import { WeekStrip, type WeekStripProps } from './WeekStrip'
import { listShownDays, movePeriod } from './weeks'

interface PeriodNavigatorProps extends WeekStripProps {
  onChangeDate: (date: Date) => void
  numberOfDays?: number
  startOnDay?: number
}

/** Steps through the days of a timetable, and jumps to a week. */
export function PeriodNavigator({
  date,
  onChangeDate,
  numberOfDays = 7,
  startOnDay = 1,
  shifts,
}: PeriodNavigatorProps) {
  const { formatDateRange } = useLocale()
  // Looks a week back, whatever `numberOfDays` is: with a cutoff on 10 January, 15 January gives 8
  // January and counts as cut off.
  const isCutOff = addDays(date, -7) < useShiftSyncCutoffDate()
  const days = listShownDays({ date, startOnDay, numberOfDays })
  // Stepping starts from `date`, not from the first day shown.
  const move = (direction: 1 | -1) => onChangeDate(movePeriod(date, direction, numberOfDays))

  return (
    <Column>
      <Line>
        <PeriodSteps date={date} onChangeDate={onChangeDate} onStep={move} isCutOff={isCutOff} />
        <Range aria-live="polite">{formatDateRange(days[0] ?? date, days.at(-1) ?? date)}</Range>
      </Line>
      <WeekStrip date={date} onChangeDate={onChangeDate} shifts={shifts} />
    </Column>
  )
}

const Column = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
`

const Line = styled.div`
  display: flex;
  align-items: center;
`

const Range = styled.span`
  margin-left: ${space(2)};
  font-weight: ${fontWeight('bold')};
  white-space: nowrap;

  /* a week in two years is wider than a phone, and than a page in large letters */
  @media (max-width: 45em) {
    white-space: normal;
  }
`
