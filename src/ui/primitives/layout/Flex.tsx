/*
 * Turns layout props into the CSS of one flex container, so that a caller sets direction, growth
 * and spacing without styles of its own.
 */
import styled from '@emotion/styled'
import { fontSizeProp, ownProps, type SpaceProps, spaceProp } from '@/ui/theme/styles'

interface FlexProps extends SpaceProps {
  vertical?: boolean
  reverse?: boolean
  wrap?: boolean
  /** Takes the free space; otherwise the box keeps its size. */
  fill?: boolean
  alignItems?: string
  justifyContent?: string
  fontSize?: number
  overflow?: string
}

/**
 * The two flags combine: vertical with reverse gives "column-reverse", and with neither set it is
 * "row".
 */
const direction = ({ vertical, reverse }: FlexProps) =>
  `${vertical ? 'column' : 'row'}${reverse ? '-reverse' : ''}`

/**
 * Without alignItems the children stretch in a column and are centred in a row.
 */
export const Flex = styled(
  'div',
  ownProps('fill', 'overflow', 'wrap', 'fontSize', 'vertical', 'reverse', 'alignItems', 'justifyContent'),
)<FlexProps>`
  display: flex;
  flex-direction: ${direction};
  flex-wrap: ${({ wrap }) => (wrap ? 'wrap' : 'nowrap')};
  flex: ${({ fill }) => (fill ? '1 1 auto' : '0 0 auto')};
  align-items: ${({ alignItems, vertical }) => alignItems ?? (vertical ? 'stretch' : 'center')};
  justify-content: ${({ justifyContent = 'normal' }) => justifyContent};
  font-size: ${fontSizeProp()};
  overflow: ${({ overflow = 'initial' }) => overflow};
  gap: ${spaceProp('gap')};
  padding: ${spaceProp('padding')};
  margin: ${spaceProp('margin')};
`
