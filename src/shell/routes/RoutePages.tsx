import { css, keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { type ReactNode, useMemo, useRef, useState } from 'react'
import { isLedOn } from '@/core/actions/ledOn'
import { useSafeArea } from '@/core/device/useSafeArea'
import { HeldLocation, useHistory } from '@/core/router/context'
import { matchPath } from '@/core/router/patterns'
import { useRoutesContext } from '@/core/routes/RoutesProvider'
import { tabBarHeight } from '@/core/routes/tabBar'
import { ownProps, themeColor } from '@/ui/theme/styles'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import { useAppFrameSettings } from '../frame/settings'
import { NotFoundPage } from './NotFoundPage'
import { slide, slidesAway } from './pageTransition'
import { RoutePage } from './RoutePage'
import { ShownPage } from './ShownPage'
import { findPage, useShownLocation } from './shownLocation'
import { getTrail } from './trail'
import { useScrollMemory } from './useScrollMemory'

/** Shows the page of the app at the current address. */
export function RoutePages() {
  const { flatRoutes } = useRoutesContext()
  const { location, isLeaving } = useShownLocation()
  const { pathname } = location
  const { page, url } = useMemo(() => findPage(flatRoutes, pathname), [flatRoutes, pathname]) ?? {}
  const visit = useVisit(pathname, isLeaving)
  const path = page?.path
  // the same one while the address changes in a part that the page itself shows, or the app plans its pages anew
  const match = useMemo(
    () => (path !== undefined && url !== undefined ? matchPath(path, url) : null),
    [path, url],
  )
  const container = useRef<HTMLDivElement>(null)
  useScrollMemory(container, location)

  const content =
    page && match ? (
      <RoutePage key={`${page.key}-${visit}`} page={page} match={match} />
    ) : (
      <ShownPage key={pathname}>
        <NotFoundPage />
      </ShownPage>
    )
  return (
    <HeldLocation value={isLeaving ? location : null}>
      <Container ref={container} inert={isLeaving}>
        <SlidingPage key={page?.animationKey ?? page?.key ?? pathname}>{content}</SlidingPage>
        {isLeaving && <ProgressBar positionAbsolute />}
      </Container>
    </HeldLocation>
  )
}

/**
 * Another number for who comes back to a page while the one to which its own save led is still on its way. It opens
 * anew, as it does later on: the form would make the same records again.
 */
function useVisit(pathname: string, isLeaving: boolean): number {
  const history = useHistory()
  const saved = isLeaving && isLedOn(history) ? pathname : undefined
  const [visit, setVisit] = useState({ saved, count: 0 })
  const isBack = !isLeaving && visit.saved === pathname
  if (visit.saved !== saved) setVisit({ saved, count: visit.count + (isBack ? 1 : 0) })
  return visit.count
}

/** Keeps a page clear of what covers a phone's screen: its bars, and the camera at a side once it is turned. */
function useUncoveredStyle() {
  const { left, right, bottom } = useSafeArea()
  const withKeyboard = useSafeArea({ includeMobileKeyboard: true })
  return {
    bottom: Math.max(withKeyboard.bottom, bottom + tabBarHeight),
    paddingLeft: left,
    paddingRight: right,
  }
}

/**
 * On a phone it comes in from the side where it lies: further on at the right, on the way back at the left.
 * Elsewhere it is there at once, in the same elements: a window may become smaller while someone types.
 */
function SlidingPage({ children }: { children: ReactNode }) {
  const slides = useAppFrameSettings()?.enablePageTransitions ?? false
  const trail = getTrail(useHistory())
  const uncoveredStyle = useUncoveredStyle()
  const [from] = useState((): keyof typeof enterFrom | undefined => {
    if (slides && trail.arrival) return trail.arrival === 'pop' ? 'left' : 'right'
  })
  const [leave] = useState(() => slidesAway(() => (trail.arrival === 'pop' ? 'right' : 'left')))
  return (
    <Slide ref={slides ? leave : undefined} from={from} style={slides ? uncoveredStyle : undefined}>
      {children}
    </Slide>
  )
}

const Container = styled.div`
  position: relative;
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-width: 0;
  min-height: 0;
  overflow: hidden;
`

const enterFrom = {
  left: keyframes`from { transform: translateX(-100%); }`,
  right: keyframes`from { transform: translateX(100%); }`,
}

const Slide = styled('div', ownProps('from'))<{ from?: keyof typeof enterFrom }>`
  position: absolute;
  inset: 0;
  display: flex;
  flex-direction: column;
  background: ${themeColor('pageBackground')};
  ${({ from }) => from && css`animation: ${enterFrom[from]} ${slide.duration}ms ${slide.easing};`}
`
