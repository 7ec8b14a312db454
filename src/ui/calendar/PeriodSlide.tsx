import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { type ComponentProps, useState } from 'react'
import { ownProps } from '../theme/styles'

interface PeriodSlideProps extends Omit<ComponentProps<'div'>, 'ref'> {
  /** A text that sorts by time. */
  period: string
}

/** Lets the next period come in from the right, and the one before it from the left. */
export function PeriodSlide({ period, ...box }: PeriodSlideProps) {
  const slideFrom = useSlideDirection(period)
  return <Slide key={`${period} ${slideFrom}`} slideFrom={slideFrom} {...box} />
}

/** How far to the right the present period begins its way in; 0 for the first one. */
function useSlideDirection(period: string): number {
  const [shown, setShown] = useState({ period, slideFrom: 0 })
  if (shown.period === period) return shown.slideFrom
  const slideFrom = period > shown.period ? 90 : -90
  setShown({ period, slideFrom })
  return slideFrom
}

const slideIn = (from: number) => keyframes`
  from {
    opacity: 0;
    transform: translateX(${from}px);
  }
`

const Slide = styled('div', ownProps())<{ slideFrom: number }>`
  animation: ${({ slideFrom }) => (slideFrom ? slideIn(slideFrom) : 'none')} 250ms ease-out;
`
