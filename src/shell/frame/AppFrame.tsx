import { Global } from '@emotion/react'
import styled from '@emotion/styled'
import { type ReactNode, useEffect, useRef } from 'react'
import { useLocation } from '@/core/router/context'
import { flatMedia, useIsTouchOrSmallScreen, useWindowSize } from '@/ui/layout/breakpoints'
import { HeadingLevelContext } from '@/ui/primitives/text/headingLevel'
import { BottomBar } from '../navigation/BottomBar'
import { BreadcrumbProvider } from '../routes/BreadcrumbProvider'
import { ActiveTab } from '../tabs/ActiveTab'
import { TopBar } from '../topbar/TopBar'
import { OutdatedNotice } from './OutdatedNotice'
import { SkipToContent } from './SkipToContent'
import { useStatusBarStyle } from './useStatusBarStyle'

/** What stands around the pages of every role's app. */
export function AppFrame({ children }: { children: ReactNode }) {
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const { pathname } = useLocation()
  const frame = useRef<HTMLDivElement>(null)
  useStatusBarStyle()
  // biome-ignore lint/correctness/useExhaustiveDependencies: another page begins at its top
  useEffect(() => {
    if (frame.current) frame.current.scrollTop = 0
  }, [pathname])
  return (
    <Frame ref={frame}>
      <PrintedPage />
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
  )
}

/** Tables and boards are as wide on paper as in the window: the browser shrinks a page that says so. */
const PrintedPage = () => (
  <Global styles={{ '@media print': { 'html, body': { minWidth: useWindowSize().width } } }} />
)

const Frame = styled.div`
  display: flex;
  flex-direction: column;
  height: 100%;
  overflow: hidden;

  /* no browser shrinks a page endlessly */
  @media print {
    position: fixed;
    inset: 0;
  }

  ${flatMedia} {
    overflow-y: auto;
  }
`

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
