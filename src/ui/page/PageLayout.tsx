// the boxes that a page stands in; what they do belongs to the page frame
import styled from '@emotion/styled'
import { hoverMedia, mediaFrom } from '../layout/breakpoints'
import {
  colorAlpha,
  fontFamily,
  fontSize,
  ownProps,
  radius,
  readableColor,
  space,
  type Themed,
  themeColor,
} from '../theme/styles'

/** Widths of the sidebar's parts, in pixels. */
const pageSidebarTabWidth = 46
/**
 * In pixels, fixed whether the panel is open or closed, so the panel's content is not laid out
 * again while the frame around it changes width.
 */
const pageSidebarPanelWidth = 360

const sidebarGap = 8
/**
 * What stays visible of a closed sidebar: 46 + 8 = 54 pixels. The open panel starts at this same
 * offset, so the frame and the panel must both go on using this value.
 */
const closedWidth = pageSidebarTabWidth + sidebarGap

/**
 * The zero minimum sizes let the column shrink below the size of its content; without them a long
 * page would push it larger instead of leaving the scrolling to a box inside.
 */
export const PageColumn = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  height: 100%;
  min-width: 0;
  min-height: 0;
  overflow: hidden;
`

/** Holds the content and the sidebar. */
export const PageContentRow = styled.div`
  position: relative;
  flex: 1 1 auto;
  display: flex;
  min-height: 0;
  overflow: hidden;

  ${mediaFrom('lg')} {
    ${hoverMedia} {
      &:not(:has(> aside)) {
        padding-right: ${space(2)};
      }
    }
  }
`

/**
 * Children keep their natural size and wrap when the row is full. The spacer doubles its own
 * selector to outweigh the child rule here, or it could not grow.
 */
export const PageHeaderBar = styled.header`
  flex: none;
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(2)};
  padding: ${space(3)};

  > * {
    flex: none;
  }

  ${mediaFrom('md')} {
    min-height: 4.25rem;
  }

  &.hidden {
    display: none;
  }
`

/** Keeps what comes after it at the end of the bar. */
export const PageHeaderSpacer = styled.div`
  && {
    flex: 1 1 0;
  }
`

/** The title area of a page that has saved views. */
export const ViewSelectorBlock = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
`

export const ViewCategoryLabel = styled.button`
  align-self: flex-start;
  /* high enough to click, in a header that gets no higher */
  margin-top: -13px;
  padding-top: 13px;
  font-size: ${fontSize(0)};
  text-transform: uppercase;
  color: ${readableColor('muted')};

  &:hover {
    cursor: pointer;
    text-decoration: underline;
  }
`

/** Holds the select of the saved view and its buttons. */
export const ViewSelectorRow = styled.div`
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(2)};

  > :first-of-type {
    margin: -8px 0 ${space(-2)} ${space(-2)};
    font-family: ${fontFamily('heading')};
    font-size: ${fontSize(4)};
    color: ${readableColor('primary')};
  }
`

export const ViewButtons = styled.div`
  display: flex;
  gap: ${space(2)};
  font-size: ${fontSize(1)};
`

interface SidebarLook {
  isOpen: boolean
  /** An open panel lies over the whole page. */
  isSheet?: boolean
}

/**
 * Gives no styles unless the sidebar is a sheet. Both users put it last, so that its position,
 * width and display win over their own declarations of equal weight.
 */
const sheetStyle = ({ isOpen, isSheet, theme }: SidebarLook & Themed) =>
  isSheet &&
  `
    position: absolute;
    inset: 0;
    z-index: 3;
    display: ${isOpen ? 'flex' : 'none'};
    width: auto;
    margin: 0;
    border-radius: 0;
    background: ${themeColor('pageBackground')({ theme })};
    transition: none;
  `

/**
 * Goes from 54 pixels closed to 54 + 360 = 414 open. The width is animated and the overflow
 * hidden, so an opening panel is uncovered bit by bit rather than squeezed.
 */
export const PageSidebarFrame = styled('aside', ownProps())<SidebarLook>`
  position: relative;
  flex: none;
  width: ${({ isOpen }) => closedWidth + (isOpen ? pageSidebarPanelWidth : 0)}px;
  overflow: hidden;
  border-top-left-radius: ${radius()};
  background: ${({ isOpen, theme }) => (isOpen ? colorAlpha('primary', 0.25)({ theme }) : 'none')};
  transition: width 250ms cubic-bezier(0, 0.55, 0.45, 1);
  ${sheetStyle}
`

/**
 * Pinned to the left edge, within the 54 pixels that a closed frame still shows.
 */
export const PageSidebarTabs = styled.div`
  position: absolute;
  inset: 0 auto 0 0;
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  padding: 4px 0 0 4px;
`

export const PageSidebarPanel = styled('div', ownProps())<SidebarLook>`
  position: absolute;
  inset: 0 auto 0 ${closedWidth}px;
  display: ${({ isOpen }) => (isOpen ? 'flex' : 'none')};
  flex-direction: column;
  width: ${pageSidebarPanelWidth}px;
  margin: 4px 0 0 1px;
  overflow: hidden auto;
  border-top-left-radius: ${radius()};
  background: ${themeColor('pageBackground')};
  ${sheetStyle}
`
