/*
 * Draws the periods of a shift side by side in one bar, where the share of the shift's length that
 * a period covers sets its width. The shift supplies the total length and the kind of on-call
 * duty, the effective rates supply the periods and their amounts, which are shown without VAT. The
 * bar measures its own width through a ref, and that measurement decides how much of the times is
 * written out. Where periods need more room than there is, the bar scrolls sideways.
 */
import styled from '@emotion/styled'
import { formatTime } from '@/core/dates/format'
import { parseDate } from '@/core/dates/parse'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { OnCallShiftType } from '@/domain/enums/shifts'
import type { EffectiveRate } from '@/domain/rates/types'
import type { Shift } from '@/domain/records/shifts'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { useElementSize } from '@/ui/layout/useElementSize'
import { formatCurrency } from '@/ui/money'
import {
  borderLine,
  fontSize,
  fontWeight,
  radius,
  space,
  surfaceBackground,
  themeColor,
} from '@/ui/theme/styles'

interface EffectiveRatesBarProps {
  rate: { effectiveRates: readonly EffectiveRate[] }
  shift: Pick<Shift, 'starts_at' | 'ends_at' | 'on_call_shift_type'>
}

const narrowBar = 400

/**
 * What a worker earns in each part of a shift, drawn in proportion to its length: for work or when called, and
 * beside it for standing by.
 */
export function EffectiveRatesBar({ rate: { effectiveRates }, shift }: EffectiveRatesBarProps) {
  const { ref, size } = useElementSize()
  // Before the element has been measured there is no size, and the bar then counts as narrow, so
  // the first render has the short times. A width of exactly 400 is no longer narrow.
  const isNarrow = !size || size.width < narrowBar
  // In milliseconds from start to end, breaks included, as are the periods that are divided by it.
  const shiftLength = parseDate(shift.ends_at).getTime() - parseDate(shift.starts_at).getTime()
  const onCallLabel = useEnumLabel(OnCallShiftType)
  // Empty for a shift without an on-call type; the amount for standing by is then left out, even
  // where a period has on-call rates.
  const onCallIcon = shift.on_call_shift_type && OnCallShiftType.enum[shift.on_call_shift_type].icon
  return (
    <Bar ref={ref}>
      <IconCell>
        <IconGlyph icon={modelIcons.workerRate.icon} color="muted" />
      </IconCell>
      {effectiveRates.map(({ from, until, rate, onCall }) => {
        // A period of 2 hours in a shift of 8 gives 2 / 8 × 100 = 25, which serves as both the
        // grow factor and the basis of the flex item.
        const share = ((until.getTime() - from.getTime()) / shiftLength) * 100
        // Short periods show their start without their end. On a narrow bar a share of 25 is
        // short, and from four periods on all of them are, whatever their share.
        const isShort = isNarrow && (share < 30 || effectiveRates.length > 3)
        return (
          <Period key={from.getTime()} style={{ flex: `${share} 1 ${share}%` }}>
            {effectiveRates.length > 1 && (
              <span>{isShort ? formatTime(from) : `${formatTime(from)} - ${formatTime(until)}`}</span>
            )}
            <span>
              <strong>{formatCurrency((onCall?.called ?? rate).withoutVat)}</strong>
              {onCallIcon && onCall && (
                <>
                  <IconGlyph
                    icon={toIconName(onCallIcon)}
                    aria-label={onCallLabel(shift.on_call_shift_type)}
                    color="muted"
                    inline
                  />
                  {formatCurrency(onCall.notCalled.withoutVat)}
                </>
              )}
            </span>
          </Period>
        )
      })}
    </Bar>
  )
}

/**
 * The icon cell and the periods are all div elements, so the icon counts as the first of its type
 * and the first period, being the second, gets the background.
 */
const Bar = styled.div`
  display: flex;
  width: 100%;
  overflow-x: auto;
  border: ${borderLine};
  border-radius: ${radius()};
  font-size: ${fontSize(1)};
  font-variant-numeric: tabular-nums;
  white-space: nowrap;
  color: ${themeColor('muted')};

  > :nth-of-type(even) {
    background: ${surfaceBackground('OddItem')};
  }
`

const IconCell = styled.div`
  flex: none;
  display: flex;
  align-items: center;
  justify-content: center;
  width: 36px;
`

const Period = styled.div`
  display: flex;
  flex-direction: column;
  justify-content: center;
  padding: ${space(1, 2)};

  strong {
    font-weight: ${fontWeight('bold')};
  }
`
