import styled from '@emotion/styled'
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { ShiftCommentsBadge } from '@/domain/labels/ShiftCommentsBadge'
import type { Shift } from '@/domain/records/shifts'
import { headingFontStyle, ownProps, space, themeColor } from '@/ui/theme/styles'
import { OnCallIcon } from './OnCallIcon'

/** The day of a shift, with what is special about it. */
export function ShiftDateCell({ row: shift }: { row: Shift }) {
  const { formatDate } = useLocale()
  return (
    <Line isMuted={shift.status === 'Cancelled'}>
      <OnCallIcon shift={shift} />
      <Muted>{formatDate(shift.date, dateFormats.weekDayShort)}</Muted>
      <span>{formatDate(shift.date)}</span>
      <ShiftCommentsBadge shift={shift} />
    </Line>
  )
}

const Line = styled('span', ownProps())<{ isMuted: boolean }>`
  display: inline-flex;
  /* a night on call with a remark needs two lines */
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(2)};
  ${headingFontStyle}
  font-variant-numeric: tabular-nums;
  white-space: nowrap;
  ${({ isMuted, theme }) => isMuted && `color: ${themeColor('muted')({ theme })};`}
`

const Muted = styled.span`
  color: ${themeColor('muted')};
`
