/*
 * Draws a spinning icon with an optional message as an inline status, which can stand within other
 * text.
 */
import styled from '@emotion/styled'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import {
  type ColorValue,
  ownProps,
  readableColor,
  type SpaceProps,
  space,
  spaceProp,
} from '@/ui/theme/styles'
import { Text } from '../text/Text'

interface LoadingIndicatorProps extends Pick<SpaceProps, 'padding'> {
  /**
   * When it is left out or empty, only the icon is drawn.
   */
  message?: string
  /**
   * Without it the line takes the text colour of what surrounds it.
   */
  variant?: ColorValue
}

/** A turning sign with its message, in one line. */
export const LoadingIndicator = ({ message, ...props }: LoadingIndicatorProps) => (
  <Line role="status" {...props}>
    <IconGlyph icon="circle-notch" spin />
    {message && <Text fontSize={1}>{message}</Text>}
  </Line>
)

/**
 * The message is left out because the component takes it from the props before it spreads the rest
 * here.
 */
const Line = styled('span', ownProps())<Omit<LoadingIndicatorProps, 'message'>>`
  display: inline-flex;
  align-items: center;
  gap: ${space(1)};
  padding: ${spaceProp('padding')};
  color: ${({ variant, theme }) => (variant ? readableColor(variant)({ theme }) : 'inherit')};
  font-size: inherit;
`
