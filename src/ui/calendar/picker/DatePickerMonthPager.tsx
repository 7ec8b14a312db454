import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { useState } from 'react'
import { toApiDate } from '@/core/dates/parse'
import { useElementSize } from '../../layout/useElementSize'
import { ownProps, space } from '../../theme/styles'
import { CalendarPeriodNavigator } from '../CalendarPeriodNavigator'
import { MonthCalendar } from '../month/MonthCalendar'
import type { PickerMonthsProps } from './DatePickerMonths'

const largestWidth = 800
const wholeMonth = { months: 1 }

/** One month at a time, for small screens. */
export function DatePickerMonthPager({ month, onChangeMonth, ...monthProps }: PickerMonthsProps) {
  const { ref, size } = useElementSize({ width: largestWidth, height: 0 })
  const slideFrom = useSlideDirection(month)
  return (
    <Column ref={ref}>
      <CalendarPeriodNavigator date={month} onChange={onChangeMonth} duration={wholeMonth} />
      <Slide key={toApiDate(month)} slideFrom={slideFrom}>
        <MonthCalendar
          viewWidth={Math.min(size?.width ?? largestWidth, largestWidth)}
          viewHeight={400}
          {...monthProps}
          month={month}
        />
      </Slide>
    </Column>
  )
}

/** How far to the right the next month begins its way in; 0 for the first one. */
function useSlideDirection(month: Date): number {
  const [shown, setShown] = useState({ month, slideFrom: 0 })
  if (shown.month === month) return shown.slideFrom
  const slideFrom = month > shown.month ? 90 : -90
  setShown({ month, slideFrom })
  return slideFrom
}

const slideIn = (from: number) => keyframes`
  from {
    opacity: 0;
    transform: translateX(${from}px);
  }
`

const Column = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  width: 100%;
  min-width: 0;
  overflow: hidden;
`

const Slide = styled('div', ownProps())<{ slideFrom: number }>`
  animation: ${({ slideFrom }) => (slideFrom ? slideIn(slideFrom) : 'none')} 250ms ease-out;
`
