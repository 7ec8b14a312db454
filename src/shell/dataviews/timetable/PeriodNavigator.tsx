import styled from '@emotion/styled'
import { subDays } from 'date-fns/subDays'
import { AmsterdamDate } from '@/core/dates/amsterdamDate'
import { formatDate } from '@/core/dates/format'
import { formatDateRange } from '@/core/dates/range'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { IconButton } from '@/ui/buttons/IconButton'
import { isToday } from '@/ui/calendar/month/dayState'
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
  const { t } = useI18n('modules.calendar.period-navigator')
  const { locale } = useLocale()
  const cutoffDate = useShiftSyncCutoffDate()
  const isCutOff = subDays(new AmsterdamDate(date), 7) < cutoffDate
  const days = listShownDays({ date, startOnDay, numberOfDays })
  const move = (direction: 1 | -1) => onChangeDate(movePeriod(date, direction, numberOfDays))

  return (
    <Column>
      <Line>
        <IconButton
          icon="home"
          title={t('today')}
          disabled={isToday(date)}
          onClick={() => onChangeDate(new Date())}
        />
        <IconButton
          icon="arrow-left"
          title={t('back')}
          disabled={isCutOff}
          tooltip={
            isCutOff
              ? { label: t('sync-shift-cutoff', { date: formatDate(cutoffDate, undefined, locale) }) }
              : undefined
          }
          onClick={() => move(-1)}
        />
        <IconButton icon="arrow-right" title={t('forward')} onClick={() => move(1)} />
        <Range aria-live="polite">{formatDateRange(days[0] ?? date, days.at(-1) ?? date, { locale })}</Range>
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
`
