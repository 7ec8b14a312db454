import styled from '@emotion/styled'
import type { Duration } from 'date-fns'
import { add } from 'date-fns/add'
import { startOfISOWeek } from 'date-fns/startOfISOWeek'
import { sub } from 'date-fns/sub'
import type { ComponentProps } from 'react'
import { AmsterdamDate } from '@/core/dates/amsterdamDate'
import { dateFormats, formatDate } from '@/core/dates/format'
import { formatDateRange } from '@/core/dates/range'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { IconButton, type IconButtonProps } from '../buttons/IconButton'
import { fontSize, fontWeight, ownProps, space } from '../theme/styles'
import { isToday } from './month/dayState'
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
  const { t } = useI18n('modules.calendar.period-navigator')
  const { locale } = useLocale()
  const cutoffDate = useShiftSyncCutoffDate()
  const previous = sub(new AmsterdamDate(date), duration)
  const isCutOff = forSyncShifts && previous < cutoffDate

  const goTo = (next: Date) => onChange(duration.weeks ? startOfISOWeek(next) : next)
  const label = customDateRange
    ? formatDateRange(...customDateRange, { short, locale })
    : formatDate(date, short ? 'MMM yyyy' : dateFormats.monthAndYear, locale)

  return (
    <Bar vertical={vertical} {...container}>
      <Buttons>
        <StepButton
          icon="home"
          title={t('today')}
          disabled={isToday(date)}
          onStep={() => onChange(new Date())}
        />
        <StepButton
          icon="arrow-left"
          title={t('back')}
          disabled={isCutOff}
          tooltip={
            isCutOff
              ? { label: t('sync-shift-cutoff', { date: formatDate(cutoffDate, undefined, locale) }) }
              : undefined
          }
          onStep={() => goTo(previous)}
        />
        <StepButton
          icon="arrow-right"
          title={t('forward')}
          onStep={() => goTo(add(new AmsterdamDate(date), duration))}
        />
      </Buttons>
      <Label aria-live="polite">{label}</Label>
    </Bar>
  )
}

interface StepButtonProps extends Omit<IconButtonProps, 'onClick'> {
  onStep: () => void
}

const StepButton = ({ onStep, ...button }: StepButtonProps) => (
  <IconButton
    {...button}
    tabIndex={0}
    // a click leaves the focus where it was
    onMouseDown={(event) => event.preventDefault()}
    onClick={onStep}
  />
)

const Bar = styled('div', ownProps())<{ vertical: boolean }>`
  display: flex;
  flex-direction: ${({ vertical }) => (vertical ? 'column' : 'row')};
  align-items: ${({ vertical }) => (vertical ? 'flex-start' : 'center')};
  gap: ${space(1)};
`

const Buttons = styled.div`
  display: flex;

  @media (any-hover: none) {
    button,
    [role='button'] {
      justify-content: center;
      min-width: 44px;
      min-height: 44px;
    }
  }
`

const Label = styled.span`
  font-size: ${fontSize(1)};
  font-weight: ${fontWeight('bold')};
  white-space: nowrap;
`
