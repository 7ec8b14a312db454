import styled from '@emotion/styled'
import { dateFormats, formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { OnCallShiftType } from '@/domain/enums/shifts'
import { ShiftCommentsBadge } from '@/domain/labels/ShiftCommentsBadge'
import type { Shift } from '@/domain/records/shifts'
import { toIconName } from '@/ui/icons/toIconName'
import { IconWithTooltip } from '@/ui/overlays/IconWithTooltip'
import { headingFontStyle, ownProps, space, themeColor } from '@/ui/theme/styles'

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

function OnCallIcon({ shift }: { shift: Shift }) {
  const type = shift.on_call_shift_type
  const label = useEnumLabel(OnCallShiftType)(type)
  if (!type) return null
  const icon = toIconName(OnCallShiftType.enum[type].icon)
  const { color } = OnCallShiftType.enum[type]
  return (
    <IconWithTooltip icon={icon} color={color} name={label} tooltip={{ title: label, icon, color }}>
      {formatShiftTimes(shift, true)}
    </IconWithTooltip>
  )
}

const Line = styled('span', ownProps())<{ isMuted: boolean }>`
  display: inline-flex;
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
