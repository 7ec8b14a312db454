import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { clamp } from 'es-toolkit'
import type { ThemeColorName } from '@/core/theme/themeInput'
import {
  contrastColor,
  fontSize,
  ownProps,
  radius,
  type SpaceProps,
  space,
  spaceProp,
  surfaceBackground,
  themeColor,
} from '@/ui/theme/styles'

interface PercentageProgressBarProps extends Pick<SpaceProps, 'margin'> {
  value: number
  min?: number
  max?: number
  color?: ThemeColorName
}

/** How far something has come, as a bar with its percentage. */
export function PercentageProgressBar({
  value,
  min = 0,
  max = 100,
  color = 'primary',
  ...box
}: PercentageProgressBarProps) {
  const percent = Math.round(((value - min) / (max - min)) * 100) || 0
  return (
    <Track {...box} role="progressbar" aria-valuemin={min} aria-valuemax={max} aria-valuenow={value}>
      <Bar color={color} style={{ width: `${clamp(percent, 1, 100)}%` }}>
        {percent}%
      </Bar>
    </Track>
  )
}

const Track = styled('div', ownProps())<Pick<SpaceProps, 'margin'>>`
  margin: ${spaceProp('margin')};
  overflow: hidden;
  border-radius: ${radius()};
  background: ${surfaceBackground()};
`

const grow = keyframes`
  from {
    width: 5px;
  }
`

const Bar = styled('div', ownProps('color'))<{ color: ThemeColorName }>`
  min-width: 32px;
  padding: ${space(1)};
  background: ${({ color, theme }) => {
    const [plain, light] = [themeColor(color)({ theme }), themeColor(color, '300')({ theme })]
    return `repeating-linear-gradient(-45deg, ${plain} 0 10px, color-mix(in srgb, ${plain}, ${light} 35%) 10px 20px)`
  }};
  color: ${({ color, theme }) => contrastColor(color)({ theme })};
  font-size: ${fontSize(1)};
  font-weight: bold;
  line-height: 1.2;
  text-align: right;
  white-space: nowrap;
  transition: width 500ms;

  @media (prefers-reduced-motion: no-preference) {
    animation: ${grow} 500ms;
  }
`
