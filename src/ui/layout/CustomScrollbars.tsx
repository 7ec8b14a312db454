/*
 * Gives content a box that scrolls, either with the system's scrollbars or with thin ones drawn by
 * OverlayScrollbars. The thin variant needs two nested elements, a target and the viewport inside
 * it, and creates the scrollbars once both are mounted. The theme name passed to the library is
 * the class that the styles at the end fill in.
 */
import 'overlayscrollbars/overlayscrollbars.css'
import styled from '@emotion/styled'
import { OverlayScrollbars } from 'overlayscrollbars'
import { type ComponentProps, useEffect, useState } from 'react'
import { listTabStops } from '../overlays/focusable'
import { colorAlpha, themeColor, visibleColor } from '../theme/styles'
import { useIsTouchOrSmallScreen } from './breakpoints'

interface CustomScrollbarsProps extends ComponentProps<'div'> {
  /** Keeps the system's own scrollbars. */
  native?: boolean
}

/** A box that scrolls, with thin scrollbars where there is a mouse. @public */
export function CustomScrollbars({ native = false, children, ...props }: CustomScrollbarsProps) {
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  // The two are different components, so crossing the breakpoint mounts the children anew and
  // their state is lost.
  return native || isTouchOrSmall ? (
    <ScrollingBlock {...props}>{children}</ScrollingBlock>
  ) : (
    <ThinScrollbars {...props}>{children}</ThinScrollbars>
  )
}

function ThinScrollbars({ children, ...props }: ComponentProps<'div'>) {
  // Elements are kept in state rather than in refs, so that their arrival renders again and runs
  // the effect.
  const [frame, setFrame] = useState<HTMLElement | null>(null)
  const [viewport, setViewport] = useState<HTMLElement | null>(null)
  useEffect(() => {
    if (!frame || !viewport) return
    // the arrow keys can only scroll what the Tab key reaches
    if (!listTabStops(viewport).length) viewport.tabIndex = 0
    // Handing over the viewport makes the library scroll React's own element instead of making
    // another.
    const scrollbars = OverlayScrollbars(
      { target: frame, elements: { viewport } },
      { scrollbars: { theme: 'thin', autoHide: 'leave', autoHideDelay: 200 } },
    )
    return () => scrollbars.destroy()
  }, [frame, viewport])
  return (
    <Frame {...props}>
      <Scrolled ref={setFrame} data-overlayscrollbars-initialize>
        <div ref={setViewport}>{children}</div>
      </Scrolled>
    </Frame>
  )
}

/**
 * Without the zero minimum a flex item wouldn't shrink below its content, and nothing would
 * scroll.
 */
const ScrollingBlock = styled.div`
  flex: 1 1 auto;
  min-height: 0;
  height: 100%;
  overflow: auto;
`

const Frame = styled.div`
  flex: 1 1 auto;
  min-height: 0;
  height: 100%;
`

/**
 * The outline is for focus on the viewport itself, a direct child; focus deeper in the content
 * doesn't match.
 */
const Scrolled = styled.div`
  height: 100%;

  &:has(> :focus-visible) {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: -2px;
  }

  .thin {
    --os-size: 13px;
    --os-padding-perpendicular: 3px;
    --os-padding-axis: 4px;
    --os-track-border-radius: 7px;
    --os-handle-border-radius: 7px;
    --os-handle-bg: ${colorAlpha('primary', 0.5)};
    --os-handle-bg-hover: ${themeColor('primary')};
    --os-handle-bg-active: ${themeColor('primary')};
    transition: opacity 200ms;
  }

  .thin .os-scrollbar-handle {
    transition: background-color 250ms;
  }
`
