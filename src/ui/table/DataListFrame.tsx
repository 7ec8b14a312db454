/*
 * Lays out content in two nested flex boxes: the outer one takes the room there is and clips, the
 * inner one stacks the children and may scroll. Both run in the same direction, but spacing for
 * the outer box comes from `frame` alone.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { ownProps, type SpaceProps, spaceProp } from '../theme/styles'

interface StackProps {
  horizontal?: boolean
  /** Grows and shrinks with this weight; true is 1. */
  fill?: boolean | number
  overflowHidden?: boolean
  scroll?: boolean
}

interface DataListFrameProps extends StackProps, SpaceProps {
  /** Around the stack of content. */
  frame?: SpaceProps
  children?: ReactNode
}

/** The frame around the cards of a list of records. @public */
export const DataListFrame = ({ frame, children, ...stack }: DataListFrameProps) => (
  <Frame horizontal={stack.horizontal} {...frame}>
    <Stack {...stack}>{children}</Stack>
  </Frame>
)

const direction = ({ horizontal }: StackProps) => (horizontal ? 'row' : 'column')

const Frame = styled('div', ownProps())<StackProps & SpaceProps>`
  flex: 1 1 auto;
  display: flex;
  flex-direction: ${direction};
  gap: ${spaceProp('gap', 2)};
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding')};
  min-height: 0;
  overflow: hidden;
`

/**
 * `scroll` goes before the rest. A stack that fills clips as well, also without `overflowHidden`.
 */
const overflow = ({ fill, overflowHidden, scroll }: StackProps) => {
  if (scroll) return 'auto'
  return overflowHidden || fill ? 'hidden' : 'visible'
}

/**
 * With `fill` true the flex is `1 1 auto`, with 2 it is `2 2 auto`; without it, or with 0, the
 * stack only shrinks.
 */
const Stack = styled('div', ownProps('fill', 'scroll'))<StackProps & SpaceProps>`
  position: relative;
  flex: ${({ fill }) => (fill ? `${Number(fill)} ${Number(fill)} auto` : '0 1 auto')};
  display: flex;
  flex-direction: ${direction};
  gap: ${spaceProp('gap', 0)};
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding')};
  min-height: 0;
  overflow: ${overflow};
`
