/*
 * Lays out chips in a row from a list of descriptors, followed by any children; the spacing and
 * font size belong to the row.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { fontSizeProp, ownProps, type SpaceProps, spaceProp } from '../theme/styles'
import { Tag, type TagProps } from './Tag'

/**
 * The key must be unique within the row; it is taken out for React and the rest becomes the chip's
 * props.
 */
export interface TagDescriptor extends TagProps {
  key: string | number
}

interface TagsLook extends SpaceProps {
  wrap?: 'wrap' | 'nowrap' | 'wrap-reverse'
  fontSize?: number
}

interface TagsProps extends TagsLook {
  tags?: readonly TagDescriptor[]
  /**
   * Applies to the chips from `tags`, not to children; a descriptor's own `plain` is spread later
   * and wins.
   */
  plain?: boolean
  children?: ReactNode
}

/** A row of chips. */
export const Tags = ({ tags = [], plain, children, ...look }: TagsProps) => (
  <Chips {...look}>
    {tags.map(({ key, ...tag }) => (
      <Tag key={key} plain={plain} {...tag} />
    ))}
    {children}
  </Chips>
)

const Chips = styled('div', ownProps('wrap', 'fontSize'))<TagsLook>`
  display: flex;
  flex-wrap: ${({ wrap = 'wrap' }) => wrap};
  gap: ${spaceProp('gap', 1)};
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding')};
  font-size: ${fontSizeProp()};
`
