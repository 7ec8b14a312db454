/*
 * Shows a single month below a navigator that steps by whole months. The measured width of the
 * column sets the width of the calendar, and the month's date is the key by which the slide tells
 * one period from the next. Props from the caller can replace the calendar's size, but not its
 * month.
 */
import styled from '@emotion/styled'
import { toApiDate } from '@/core/dates/parse'
import { useElementSize } from '../../layout/useElementSize'
import { space } from '../../theme/styles'
import { CalendarPeriodNavigator } from '../CalendarPeriodNavigator'
import { MonthCalendar } from '../month/MonthCalendar'
import { PeriodSlide } from '../PeriodSlide'
import type { PickerMonthsProps } from './DatePickerMonths'

/**
 * In pixels; a wider column leaves the calendar at this width.
 */
const largestWidth = 800
const wholeMonth = { months: 1 }

/** One month at a time, for small screens. */
export function DatePickerMonthPager({ month, onChangeMonth, ...monthProps }: PickerMonthsProps) {
  const { ref, size } = useElementSize({ width: largestWidth, height: 0 })
  return (
    <Column ref={ref}>
      <CalendarPeriodNavigator date={month} onChange={onChangeMonth} duration={wholeMonth} />
      <PeriodSlide period={toApiDate(month)}>
        <MonthCalendar
          viewWidth={Math.min(size?.width ?? largestWidth, largestWidth)}
          viewHeight={400}
          {...monthProps}
          month={month}
        />
      </PeriodSlide>
    </Column>
  )
}

const Column = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  width: 100%;
  min-width: 0;
  overflow: hidden;
`
