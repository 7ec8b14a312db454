/*
 * Sets its children in `SmallText`, muted unless another colour is given, inside a `Flex` that
 * takes the margin and padding.
 */
import type { ReactNode } from 'react'
import type { ColorValue, SpaceProps } from '@/ui/theme/styles'
import { Flex } from '../layout/Flex'
import { SmallText } from './SmallText'

interface SmallNoteProps extends Pick<SpaceProps, 'margin' | 'padding'> {
  color?: ColorValue
  children?: ReactNode
}

/** A line of small print. */
export const SmallNote = ({ color = 'muted', children, ...space }: SmallNoteProps) => (
  <Flex gap={2} {...space}>
    <SmallText color={color}>{children}</SmallText>
  </Flex>
)
