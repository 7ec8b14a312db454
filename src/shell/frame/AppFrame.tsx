/*
 * Draws what surrounds a page: the bars, the notice about old records and a link to skip to the
 * content. One ref to the frame serves both scrolling and printing: usePrinting gets it and tells
 * whether the app prints, which then steers Paper and the frame's own styles.
 */
import styled from '@emotion/styled'
import { type ReactNode, useEffect, useRef } from 'react'
import { useLocation } from '@/core/router/context'
import { flatMedia, useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { HeadingLevelContext } from '@/ui/primitives/text/headingLevel'
import { themeColor } from '@/ui/theme/styles'
import { BottomBar } from '../navigation/BottomBar'
import { BreadcrumbProvider } from '../routes/BreadcrumbProvider'
import { ActiveTab } from '../tabs/ActiveTab'
import { TopBar } from '../topbar/TopBar'
import { OutdatedNotice } from './OutdatedNotice'
import { Paper } from './Paper'
import { SkipToContent } from './SkipToContent'
import { usePrinting } from './usePrinting'
import { useStatusBarStyle } from './useStatusBarStyle'

/** What stands around the pages of every role's app. */
export function AppFrame({ children }: { children: ReactNode }) {
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  // Only the path is watched, so a change in the rest of the address leaves the scroll position
  // alone.
  const { pathname } = useLocation()
  const frame = useRef<HTMLDivElement>(null)
  useStatusBarStyle()
  // biome-ignore lint/correctness/useExhaustiveDependencies: another page begins at its top
  useEffect(() => {
    if (frame.current) frame.current.scrollTop = 0
  }, [pathname])
  const isPrinting = usePrinting(frame)
  return (
    <Paper isPrinting={isPrinting}>
      <Frame ref={frame} data-paper={isPrinting}>
        <SkipToContent />
        <BreadcrumbProvider>
          {/* the first is the title of the page that shows */}
          <HeadingLevelContext value={2}>
            <ActiveTab>
              <TopBar />
            </ActiveTab>
            <OutdatedNotice />
            <Content>{children}</Content>
            {isTouchOrSmall && <BottomBar />}
          </HeadingLevelContext>
        </BreadcrumbProvider>
      </Frame>
    </Paper>
  )
}

/**
 * React writes data-paper as the text true or false, so the attribute is there in both cases and
 * the selector has to compare its value.
 */
const Frame = styled.div`
  display: flex;
  flex-direction: column;
  height: 100%;
  overflow: hidden;

  &[data-paper='true'] {
    --height-on-paper: none;
  }

  @media print {
    position: absolute;
    inset: 0;
    color: ${themeColor('body')};
    background: ${themeColor('background')};
    color-scheme: light;
  }

  ${flatMedia} {
    overflow-y: auto;
  }
`

/**
 * With a min-height of 0 this can become lower than what it holds, so the bars keep their place.
 * On flat screens the frame scrolls instead, and the content keeps at least its 360px.
 */
const Content = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-height: 0;
  overflow: hidden;

  ${flatMedia} {
    flex-basis: 360px;
    flex-shrink: 0;
  }
`
