/*
 * Draws one month as a grid of week rows with a button for each day, and keeps no state of its
 * own. The month is reduced to a key, from which the whole weeks around it are listed and drawn
 * day by day. The chosen day, the bounds and the tab stop come from the caller; a click gives back
 * the key of the day, and an arrow only the step, after which the caller has to pass another
 * month.
 */
import styled from '@emotion/styled'
import { useMemo } from 'react'
import { dateFormats, getIsoWeekNumber } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconButton } from '../buttons/IconButton'
import { WeekdayHeaderCell } from '../calendar/month/dateHeaders'
import { type DateBounds, isToday, isWithinBounds } from '../calendar/month/dayState'
import { type CalendarDay, listWeeks, monthKeyOf } from '../calendar/month/monthGrid'
import { getViewDateRange } from '../calendar/viewRange'
import { hoverMedia } from '../layout/breakpoints'
import {
  colorAlpha,
  contrastColor,
  fontSize,
  fontWeight,
  radius,
  readableColor,
  solidColor,
  space,
} from '../theme/styles'
import { canStepMonth } from './pickerDays'

interface DatePickerMonthProps extends DateBounds {
  /** Any date in the month. */
  month: Date
  /** "yyyy-MM-dd" */
  value?: string | null
  onChange: (value: string) => void
  showNavigation?: boolean
  onNavigate?: (step: -1 | 1) => void
  /**
   * `DatePicker` asks for these only when it shows a single month. Side by side, the same day
   * would appear twice, with the same `data-day` by which the focus is set.
   */
  showDatesOutsideMonth?: boolean
  showWeekNumbers?: boolean
  /** The only day at which the Tab key stops, for a picker that the arrows work; otherwise it stops at all. */
  tabStop?: string
}

/** The days of one month, of which one can be chosen. */
export function DatePickerMonth({
  month,
  value,
  onChange,
  showNavigation = false,
  onNavigate,
  showDatesOutsideMonth = false,
  showWeekNumbers = false,
  tabStop,
  minDate,
  maxDate,
}: DatePickerMonthProps) {
  const { formatDate } = useLocale()
  const monthKey = monthKeyOf(month)
  // Keyed by text, so another date in the same month lists nothing anew. A date without a time is
  // read as midnight UTC, which near the edge of a month can be another month elsewhere; the 15th
  // can't. February 2025 gives the weeks from 27 January to 2 March.
  const weeks = useMemo(() => listWeeks(getViewDateRange(new Date(`${monthKey}-15`), 'Month')), [monthKey])
  const title = formatDate(month, dateFormats.monthAndYear)
  const canStep = (step: -1 | 1) => canStepMonth(month, step, { minDate, maxDate })

  // A day left out still gets an empty cell, or the rest of its week would shift to other
  // weekdays. Days off the tab stop get -1, which keeps them out of the Tab order but still lets
  // the picker focus them by script.
  function renderDay({ key, date }: CalendarDay) {
    const isOutside = !key.startsWith(monthKey)
    if (isOutside && !showDatesOutsideMonth) return <td key={key} />
    return (
      <Cell key={key} role="gridcell" aria-selected={key === value}>
        <Day
          type="button"
          data-day={key}
          className={isOutside ? 'isOutside' : undefined}
          tabIndex={tabStop === undefined || key === tabStop ? 0 : -1}
          disabled={!isWithinBounds(date, { minDate, maxDate })}
          aria-label={formatDate(date, dateFormats.friendlyWithWeekDay)}
          aria-current={isToday(date) ? 'date' : undefined}
          onClick={() => onChange(key)}
        >
          {Number(key.slice(-2))}
        </Day>
      </Cell>
    )
  }

  // The first week supplies the weekday names, and the empty corner cell keeps them above their
  // days when week numbers are shown. The title is a live region, so a step to another month is
  // read out.
  return (
    <Month>
      <Head>
        {showNavigation && <Navigation canStep={canStep} onNavigate={onNavigate} />}
        <span aria-live="polite">{title}</span>
      </Head>
      <Grid role="grid" aria-label={title}>
        <thead>
          <tr>
            {showWeekNumbers && <td />}
            {weeks[0]?.map(({ key, date }) => (
              <th key={key} scope="col">
                <WeekdayHeaderCell date={date} />
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {weeks.map((week) => (
            <tr key={week[0]?.key}>
              {showWeekNumbers && week[0] && (
                <th scope="row" className="week">
                  {getIsoWeekNumber(week[0].date)}
                </th>
              )}
              {week.map(renderDay)}
            </tr>
          ))}
        </tbody>
      </Grid>
    </Month>
  )
}

interface NavigationProps {
  canStep: (step: -1 | 1) => boolean
  onNavigate?: (step: -1 | 1) => void
}

/**
 * Each arrow is disabled on its own, so at the last allowed month the way back stays open.
 */
function Navigation({ canStep, onNavigate }: NavigationProps) {
  const t = useBundleTranslator('components.dates.date-picker')
  return (
    <div>
      <IconButton
        icon="chevron-left"
        size="small"
        aria-label={t('previous-month')}
        disabled={!canStep(-1)}
        onClick={() => onNavigate?.(-1)}
      />
      <IconButton
        icon="chevron-right"
        size="small"
        aria-label={t('next-month')}
        disabled={!canStep(1)}
        onClick={() => onNavigate?.(1)}
      />
    </div>
  )
}

/**
 * The least height adds up from the head of 2rem and seven rows of 1.75rem, the weekdays and six
 * weeks: 14.25rem. A change to either height has to be carried over here.
 */
const Month = styled.div`
  flex: 1 1 0;
  min-width: min(12.5rem, 100%);
  max-width: 20rem;
  /* that of six weeks: where it lies above its field, the arrows stay under the pointer */
  min-height: 14.25rem;

  th,
  td {
    height: 1.75rem;
    padding: 0;
    font-size: ${fontSize(1)};
    font-weight: ${fontWeight('body')};
  }

  th {
    color: ${readableColor('muted')};
  }

  .week {
    font-size: ${fontSize(0)};
  }

  abbr {
    text-decoration: none;
  }
`

/**
 * The automatic margin keeps the title at the right, also in months without arrows.
 */
const Head = styled.div`
  display: flex;
  align-items: center;
  min-height: 2rem;
  padding-right: ${space(1)};
  color: ${readableColor('primary')};
  font-size: ${fontSize(2)};
  font-weight: ${fontWeight('bold')};

  > span {
    margin-left: auto;
  }
`

const Grid = styled.table`
  width: 100%;
  border-collapse: collapse;
  table-layout: fixed;
  text-align: center;
`

const Cell = styled.td``

/**
 * The doubled `&&` lets the colours of the chosen day win over those of today and of days outside
 * the month. Against hover it is equally specific and wins by coming later, so the order matters.
 */
const Day = styled.button`
  width: 1.625rem;
  height: 1.625rem;
  border-radius: ${radius('full')};
  font-size: inherit;
  cursor: pointer;

  &.isOutside {
    color: ${readableColor('muted')};
  }

  &[aria-current] {
    color: ${readableColor('primary')};
    font-weight: ${fontWeight('bold')};
  }

  ${hoverMedia} {
    &:hover:enabled {
      background: ${colorAlpha('secondary', 0.2)};
    }
  }

  [aria-selected='true'] > && {
    background: ${solidColor('secondary')};
    forced-color-adjust: none;
    color: ${contrastColor('secondary')};
  }

  &:disabled {
    opacity: 0.3;
    cursor: not-allowed;
  }
`
