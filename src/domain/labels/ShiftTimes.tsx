import styled from '@emotion/styled'
import { formatHours, formatTime } from '@/core/dates/format'
import type { DateValue } from '@/core/dates/parse'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { Shift } from '@/domain/records/shifts'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { fontWeight, ownProps, themeColor } from '@/ui/theme/styles'

interface ShiftTimesProps {
  shift: Pick<Shift, 'starts_at' | 'ends_at' | 'hours_breaktime' | 'status'>
  /** The day of the list that the shift is in: times on other days tell how far off they are. */
  referenceDate?: DateValue
  hideBreaktime?: boolean
}

/** From when to when a shift is, with its break. */
export const ShiftTimes = ({ shift, referenceDate, hideBreaktime }: ShiftTimesProps) => (
  <Lines isMuted={shift.status === 'Cancelled'}>
    <strong>
      <Time value={shift.starts_at} referenceDate={referenceDate} />
      {' - '}
      <Time value={shift.ends_at} referenceDate={referenceDate} />
    </strong>
    {!hideBreaktime && (
      <SmallText muted>
        <BreaktimeIcon />
        <span>{formatHours(shift.hours_breaktime)}</span>
      </SmallText>
    )}
  </Lines>
)

const BreaktimeIcon = () => (
  <IconGlyph icon={modelIcons.breaktime.icon} aria-label={useBundleTranslator('words')('breaktime')} inline />
)

function Time({ value, referenceDate }: { value: DateValue; referenceDate?: DateValue }) {
  const time = formatTime(value)
  const dayOffset = referenceDate && formatTime(value, referenceDate).slice(time.length)
  return (
    <>
      {time}
      {dayOffset && <DayOffset muted>{dayOffset}</DayOffset>}
    </>
  )
}

const Lines = styled('span', ownProps())<{ isMuted: boolean }>`
  display: inline-flex;
  flex-direction: column;
  font-variant-numeric: tabular-nums;
  white-space: nowrap;
  ${({ isMuted, theme }) => isMuted && `color: ${themeColor('muted')({ theme })};`}

  > strong {
    font-weight: ${fontWeight('bold')};
  }
`

const DayOffset = styled(SmallText)`
  font-weight: ${fontWeight('body')};
  white-space: pre;
`
