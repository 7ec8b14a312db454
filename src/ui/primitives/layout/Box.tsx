import styled from '@emotion/styled'
import { toArray } from '@/core/util/lists'
import {
  borderLine,
  fontSizeProp,
  ownProps,
  type SpaceProps,
  spaceProp,
  type Themed,
} from '@/ui/theme/styles'

type Side = 'top' | 'right' | 'bottom' | 'left'

export interface BoxProps extends SpaceProps {
  fontSize?: number
  textAlign?: 'left' | 'center' | 'right'
  /** True for all sides. */
  border?: boolean | Side | readonly Side[]
  /** In pixels. */
  minHeight?: number
  /** Lays the children out in a row, or in the given direction. */
  flex?: boolean | 'row' | 'row-reverse' | 'column' | 'column-reverse'
  alignItems?: string
  /** Takes all of its parent's width and height. */
  fill?: boolean
  /** Grows and shrinks within a flex box. */
  grow?: boolean
}

const borders = ({ border, theme }: BoxProps & Themed) => {
  if (!border) return ''
  if (border === true) return `border: ${borderLine({ theme })};`
  return toArray(border)
    .map((side) => `border-${side}: ${borderLine({ theme })};`)
    .join('')
}

const flexLayout = ({ flex, alignItems = 'center', theme, gap }: BoxProps & Themed) =>
  flex
    ? `display: flex; flex-direction: ${flex === true ? 'row' : flex}; align-items: ${alignItems};
       gap: ${spaceProp('gap')({ theme, gap })};`
    : ''

export const Box = styled('div', ownProps('fill', 'fontSize', 'border'))<BoxProps>`
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding')};
  font-size: ${fontSizeProp()};
  ${({ textAlign }) => textAlign && `text-align: ${textAlign};`}
  ${({ minHeight }) => minHeight !== undefined && `min-height: ${minHeight}px;`}
  ${borders}
  ${flexLayout}
  ${({ fill }) => fill && 'width: 100%; height: 100%;'}
  ${({ grow }) => grow && 'flex: 1 1 auto;'}
`
