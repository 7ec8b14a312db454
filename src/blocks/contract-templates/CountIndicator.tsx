import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { formatNumber } from '@/core/numbers/format'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { Tooltip } from '@/ui/overlays/Tooltip'
import {
  contrastColor,
  fontSize,
  fontWeight,
  ownProps,
  radius,
  readableColor,
  solidColor,
  space,
  themeColor,
} from '@/ui/theme/styles'

interface CountIndicatorProps {
  value: number
  minValue?: number
  maxValue?: number
}

const colors = {
  low: 'danger',
  high: 'warning',
  valid: 'success',
  none: 'background',
} as const satisfies Record<string, ThemeColorName>

function judgeCount({ value, minValue, maxValue }: CountIndicatorProps): keyof typeof colors {
  if (minValue !== undefined && value < minValue) return 'low'
  if (maxValue !== undefined && value > maxValue) return 'high'
  return minValue === undefined && maxValue === undefined ? 'none' : 'valid'
}

/** A number, and whether there are enough and not too many. */
export function CountIndicator(props: CountIndicatorProps) {
  const { t } = useI18n('modules.display.count-indicator')
  const state = judgeCount(props)
  const badge = <Count state={state}>{props.value}</Count>
  const bound = { low: props.minValue, high: props.maxValue, valid: undefined, none: undefined }[state]
  if (bound === undefined) return badge
  return <Tooltip trigger={badge} label={t(state, { value: formatNumber(bound, '#,#') })} />
}

const Count = styled('span', ownProps())<{ state: keyof typeof colors }>`
  min-width: 1.75em;
  padding: ${space(1)};
  border-radius: ${radius('small')};
  font-size: ${fontSize(1)};
  font-weight: ${fontWeight('bold')};
  line-height: 1;
  text-align: center;
  ${({ state, theme }) =>
    state === 'none'
      ? `color: ${readableColor('muted')({ theme })}; background: ${themeColor('background')({ theme })};`
      : `color: ${contrastColor(colors[state])({ theme })}; background: ${solidColor(colors[state])({ theme })};`}
`
