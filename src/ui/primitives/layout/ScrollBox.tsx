/*
 * Draws a box that grows with its content up to a maximum height and scrolls from there on.
 */
import styled from '@emotion/styled'
import { heightOnScreen } from '@/ui/layout/printing'
import { ownProps } from '@/ui/theme/styles'

interface ScrollBoxProps {
  /** Pixels, or a CSS length. */
  height?: number | string
  minHeight?: number | string
}

/**
 * A number becomes pixels, so 300 gives "300px"; a string passes unchanged.
 */
const toLength = (size: number | string) => (typeof size === 'number' ? `${size}px` : size)

export const ScrollBox = styled('div', ownProps('height'))<ScrollBoxProps>`
  max-height: ${({ height = 300 }) => heightOnScreen(toLength(height))};
  ${({ minHeight }) => minHeight !== undefined && `min-height: ${toLength(minHeight)};`}
  overflow: auto;
`
