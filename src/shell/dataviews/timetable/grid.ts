import styled from '@emotion/styled'
import { ownProps } from '@/ui/theme/styles'
import { timetableLaneHeadWidth } from './measures'

interface GridRowProps {
  numberOfDays: number
  /** The first column names the lane. */
  hasHead: boolean
}

/** The width below which a day can't be read, in rem; the timetable then scrolls sideways. */
const leastDayWidth = 6.875

/** The names of the lanes stay in view when the days scroll sideways. */
export const laneHeadStyle = `
  position: sticky;
  left: 0;
  z-index: 1;
  background: inherit;
`

/** The header and the lanes share their columns. */
export const GridRow = styled('div', ownProps())<GridRowProps>`
  display: grid;
  grid-template-columns:
    ${({ hasHead }) => hasHead && `${timetableLaneHeadWidth}rem`}
    repeat(${({ numberOfDays }) => numberOfDays}, minmax(${leastDayWidth}rem, 1fr));
  min-width: ${({ hasHead, numberOfDays }) =>
    numberOfDays * leastDayWidth + (hasHead ? timetableLaneHeadWidth : 0)}rem;
`
