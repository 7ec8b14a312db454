/*
 * Draws a square that scales with the surrounding text and holds children, an icon or both. The
 * colour and the two variants go to the square, which picks its text and background from them; the
 * remaining props go to the glyph.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph, type IconGlyphProps } from '../icons/IconGlyph'
import {
  colorAlpha,
  contrastColor,
  ownProps,
  radius,
  type Themed,
  themeColor,
  visibleColor,
} from '../theme/styles'

interface IconBoxLook {
  color?: ThemeColorName
  /** The colour on its contrast colour. */
  inverted?: boolean
  /** The contrast colour on the colour. */
  filled?: boolean
}

interface IconBoxProps extends Omit<IconGlyphProps, 'color'>, IconBoxLook {
  children?: ReactNode
}

/** An icon in a tinted square. */
export const IconBox = ({ color, inverted, filled, icon, children, ...glyph }: IconBoxProps) => (
  <Square color={color} inverted={inverted} filled={filled}>
    {children}
    {icon && <IconGlyph icon={icon} {...glyph} />}
  </Square>
)

/**
 * `filled` is tested first, so it wins when `inverted` is set too. With neither, the background is
 * the colour at a tenth of its strength, and the text uses `visibleColor` instead of the plain
 * theme colour.
 */
function colors({ color = 'body', inverted, filled, theme }: IconBoxLook & Themed) {
  const own = themeColor(color)({ theme })
  const contrast = contrastColor(color)({ theme })
  if (filled) return `color: ${contrast}; background: ${own};`
  if (inverted) return `color: ${own}; background: ${contrast};`
  return `color: ${visibleColor(color)({ theme })}; background: ${colorAlpha(color, 0.1)({ theme })};`
}

/**
 * Sized in em: in 16px text the square is 35.2px wide. `flex: none` keeps a narrow row from
 * squeezing it.
 */
const Square = styled('span', ownProps('color', 'filled'))<IconBoxLook>`
  flex: none;
  display: inline-flex;
  align-items: center;
  justify-content: center;
  width: 2.2em;
  height: 2.2em;
  border-radius: ${radius()};
  ${colors}
`
