/*
 * Draws a small bold mark around a value, its children or both, with the text and the tinted
 * background derived from one theme colour, `primary` by default.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import {
  type ColorValue,
  colorAlpha,
  fontSize,
  fontWeight,
  ownProps,
  radius,
  readableColor,
  type SpaceProps,
  shadow,
  space,
  spaceProp,
} from '../theme/styles'

interface BadgeLook extends Pick<SpaceProps, 'margin'> {
  color?: ColorValue
  size?: 'small'
  transparent?: boolean
}

interface BadgeProps extends BadgeLook {
  value?: ReactNode
  children?: ReactNode
}

export const Badge = ({ value, children, ...look }: BadgeProps) => (
  <Mark className="badge" {...look}>
    {value}
    {children}
  </Mark>
)

/**
 * The minimum width is in em of the mark's own font, so it shrinks with `small`: in 16px text the
 * font becomes 8px and the minimum width 12px. `transparent` drops the background only; the shadow
 * and the text colour stay.
 */
const Mark = styled('span', ownProps('color', 'size'))<BadgeLook>`
  display: inline-block;
  min-width: 1.5em;
  margin: ${spaceProp('margin')};
  padding: ${space(1)};
  border-radius: ${radius('small')};
  box-shadow: ${shadow()};
  font-size: ${({ size, theme }) => (size === 'small' ? '0.5em' : fontSize(1)({ theme }))};
  font-weight: ${fontWeight('bold')};
  line-height: 1;
  text-align: center;
  color: ${({ color = 'primary', theme }) => readableColor(color, 0.2)({ theme })};
  background: ${({ color = 'primary', transparent, theme }) =>
    transparent ? 'none' : colorAlpha(color, 0.2)({ theme })};
`
