/*
 * Draws its children as bold text in the fixed-width font, with `body` as the colour when none is
 * given. The three flags are independent of each other and each switches some declarations in the
 * style.
 */
import styled from '@emotion/styled'
import {
  type ColorValue,
  fontFamily,
  fontSizeProp,
  fontWeight,
  ownProps,
  radius,
  readableColorPropStyle,
  type SpaceProps,
  spaceProp,
  surfaceBackground,
} from '@/ui/theme/styles'

interface CodeProps extends Pick<SpaceProps, 'margin' | 'padding'> {
  fontSize?: number
  color?: ColorValue
  /** Without background and padding. */
  inline?: boolean
  /** Keeps blanks and line breaks. */
  maintainSpaces?: boolean
  /** A block that scrolls when it is too wide. */
  block?: boolean
}

/**
 * Padding is written only without `inline`, so a `padding` given along with it has no effect. With
 * both `maintainSpaces` and `block`, lines still wrap.
 */
export const Code = styled('code', ownProps('color', 'fontSize'))<CodeProps>`
  &,
  span {
    font-family: ${fontFamily('fixedWidth')}, monospace;
  }

  font-size: ${fontSizeProp()};
  font-weight: ${fontWeight('bold')};
  ${({ theme, color = 'body' }) => readableColorPropStyle({ theme, color })}
  margin: ${spaceProp('margin')};
  border-radius: ${radius()};
  ${({ inline, theme, padding }) =>
    !inline &&
    `padding: ${spaceProp('padding', 1)({ theme, padding })}; background: ${surfaceBackground()({ theme })};`}
  ${({ maintainSpaces }) => maintainSpaces && 'white-space: pre-wrap;'}
  ${({ block }) => block && 'display: block; overflow-x: auto;'}
`
