/*
 * Stacks sections in a column and restyles the headings inside them for a sidebar or a window. It
 * reaches them through selectors on the markup, so these depend on how deeply a heading is nested.
 */
import styled from '@emotion/styled'
import { fontSize, ownProps, readableColor, type SpaceProps, spaceProp, type Themed } from '@/ui/theme/styles'

interface ContentSectionStackProps extends SpaceProps {
  inSidebar?: boolean
  inWindow?: boolean
}

/**
 * Matches the box two levels above a heading, not the heading itself: the padding to change sits
 * there.
 */
const headings = 'div:has(> div > :is(h1, h2, h3, h4, h5, h6))'
const mainHeadings = 'div:has(> div > [data-size="h2"])'

const sidebarStyle = ({ theme }: Themed) => `
  ${headings} {
    padding-bottom: 0;
  }
  ${mainHeadings} {
    font-size: ${fontSize(2)({ theme })};
    color: ${readableColor('secondary')({ theme })};
  }
`

/**
 * The negative side margins widen the stack by one space step on both sides. They come after the
 * general `margin` and so override its left and right.
 */
const windowStyle = ({ theme }: Themed) => `
  margin-left: -${theme.space[2]}rem;
  margin-right: -${theme.space[2]}rem;
  ${mainHeadings} {
    font-size: ${fontSize(3)({ theme })};
    color: ${readableColor('secondary')({ theme })};
    padding: 0;
  }
`

/** Sections below each other. */
export const ContentSectionStack = styled('div', ownProps())<ContentSectionStackProps>`
  display: flex;
  flex-direction: column;
  gap: ${spaceProp('gap', 2)};
  padding: ${spaceProp('padding')};
  margin: ${spaceProp('margin')};
  font-size: ${fontSize(2)};
  ${({ inSidebar, theme }) => inSidebar && sidebarStyle({ theme })}
  ${({ inWindow, theme }) => inWindow && windowStyle({ theme })}
`
