/*
 * Shows a row of months whose number follows from the measured width. The month held by the caller
 * is the first or the last of the row, and the others are counted from it. Both buttons move that
 * month by one, however many are shown, so the other months stay in view and shift a place.
 */
import styled from '@emotion/styled'
import { addMonths } from '@/core/dates/calendar'
import { useI18n } from '@/core/i18n/useI18n'
import { IconButton } from '../../buttons/IconButton'
import { useElementSize } from '../../layout/useElementSize'
import { MonthCalendar, type MonthCalendarProps } from '../month/MonthCalendar'
import { listWeeks } from '../month/monthGrid'
import { getViewDateRange } from '../viewRange'

export interface PickerMonthsProps extends Partial<Omit<MonthCalendarProps, 'ref'>> {
  /** The first one, or the last. */
  month: Date
  onChangeMonth: (month: Date) => void
}

/**
 * The widths and the height are in pixels; the buttons' width is that of both together.
 */
const monthWidth = 310
const standardHeight = 400
const buttonsWidth = 100

/** How many months fit beside each other, with the buttons at their sides. */
export const countMonths = (pickerWidth: number): number =>
  Math.max(1, Math.floor((pickerWidth - buttonsWidth) / monthWidth))

/** As many months as fit, between buttons that move them on. */
export function DatePickerMonths({
  month,
  onChangeMonth,
  endWithMonth,
  ...monthProps
}: PickerMonthsProps & { endWithMonth?: boolean }) {
  const { t } = useI18n('modules.calendar.period-navigator')
  // A width of 900 leaves 800 for months, which is room for two.
  const { ref, size } = useElementSize({ width: 800 + buttonsWidth, height: standardHeight })
  // Without a size the width is 0, for which countMonths still gives one month.
  const { width = 0, height = standardHeight } = size ?? {}
  const count = countMonths(width)
  // With three months ending in June this is April: addMonths(June, 1 - 3).
  const firstMonth = endWithMonth ? addMonths(month, 1 - count) : month
  const months = Array.from({ length: count }, (_, index) => addMonths(firstMonth, index))
  // The highest count goes to every month, so that they get equally high rows: June 2025 has six
  // weeks and July five, and both are laid out for six.
  const weekCounts = months.map((each) => listWeeks(getViewDateRange(each, 'Month')).length)
  return (
    <Row ref={ref}>
      <IconButton
        icon="arrow-left"
        size="large"
        title={t('back')}
        onClick={() => onChangeMonth(addMonths(month, -1))}
      />
      {months.map((each, index) => (
        <MonthCalendar
          // biome-ignore lint/suspicious/noArrayIndexKey: a place in the row, which any month may take
          key={index}
          viewWidth={monthWidth}
          viewHeight={height}
          weeksInView={Math.max(...weekCounts)}
          showMonthHeader
          {...monthProps}
          month={each}
        />
      ))}
      <IconButton
        icon="arrow-right"
        size="large"
        title={t('forward')}
        onClick={() => onChangeMonth(addMonths(month, 1))}
      />
    </Row>
  )
}

/**
 * The buttons stay halfway up the row, while children that are a div line up at the top.
 */
const Row = styled.div`
  display: flex;
  align-items: center;
  justify-content: space-between;
  flex: 1 1 auto;
  width: 100%;
  min-height: ${standardHeight}px;

  > div {
    align-self: flex-start;
  }
`
