import styled from '@emotion/styled'
import {
  type ColorValue,
  fontSizeProp,
  fontWeight,
  lineHeight,
  ownProps,
  readableColor,
  readableColorPropStyle,
  type SpaceProps,
  space,
  spaceProp,
} from '@/ui/theme/styles'

interface TextProps extends Pick<SpaceProps, 'margin'> {
  muted?: boolean
  color?: ColorValue | 'inherit'
  fontSize?: number
  bold?: boolean
  lineThrough?: boolean
  /** Underlines the text to show that it explains itself on hover. */
  hasTooltip?: boolean
}

export const Text = styled('span', ownProps('color', 'fontSize'))<TextProps>`
  ${({ muted, color, theme }) => readableColorPropStyle({ theme, color: muted ? 'muted' : color })}
  font-size: ${fontSizeProp()};
  font-weight: ${({ bold, theme }) => (bold ? fontWeight('bold')({ theme }) : 'inherit')};
  text-decoration: ${({ lineThrough, hasTooltip }) =>
    lineThrough ? 'line-through' : hasTooltip ? 'underline dotted' : 'inherit'};
  margin: ${spaceProp('margin')};
`

export const Paragraph = styled('p', ownProps('size'))<{ size?: number }>`
  font-size: ${({ size, theme }) => fontSizeProp()({ theme, fontSize: size })};
  line-height: ${lineHeight('body')};
  margin: ${space(2, 0)};

  &:first-of-type {
    margin-top: 0;
  }

  &:last-of-type {
    margin-bottom: 0;
  }

  a {
    color: ${readableColor('link')};
    text-decoration: underline;
  }
`
