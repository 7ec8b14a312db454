import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { useState } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useMobileKeyboard } from '@/core/device/useMobileKeyboard'
import { useSafeArea } from '@/core/device/useSafeArea'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useLocation } from '@/core/router/context'
import { buildPath } from '@/core/router/patterns'
import { commonRoutes } from '@/core/routes/commonRoutes'
import { useRoutesContext } from '@/core/routes/RoutesProvider'
import {
  narrowScreenMaxWidth,
  tabBarActiveTabHeight,
  tabBarHeight,
  tabBarTabWidth,
  tabBarTabWidthNarrow,
} from '@/core/routes/tabBar'
import { toIconName } from '@/ui/icons/toIconName'
import { flatMedia, useWindowSize } from '@/ui/layout/breakpoints'
import { useDrawerIsOpen } from '@/ui/layout/layoutFlags'
import { contrastColor, ownProps, radius, themeColor } from '@/ui/theme/styles'
import { toPageTitleKey, useAppTranslator } from '../routes/usePageTitle'
import { useFrameTools } from '../topbar/tools'
import { BottomBarItem } from './BottomBarItem'
import { describeCurrent, isWithinPath } from './isPathActive'
import { drawerTransition } from './measures'

const mostPages = 4
const moreKey = 'more'

/** Where nothing in the bar is current, and nothing is missing either. */
const startPaths = ['/', commonRoutes.dashboard]

/** The favourite pages within reach of a thumb, and the way to all others. */
export function BottomBar() {
  const userType = useAuthContext()?.user?.type
  const translate = useAppTranslator()
  const t = useBundleTranslator('main.navigation')
  const { StaffSearchButton } = useFrameTools()
  const { routes } = useRoutesContext()
  const { pathname } = useLocation()
  const [drawerIsOpen, setDrawerIsOpen] = useDrawerIsOpen()
  const { isVisible: keyboardIsVisible } = useMobileKeyboard()
  const { left, right, bottom } = useSafeArea()
  const [places, setPlaces] = useState<Record<string, DOMRect>>({})
  const reportPlace = (key: string) => (rect: DOMRect) => setPlaces((known) => ({ ...known, [key]: rect }))

  const pages = routes.filter(({ showInBottomBar }) => showInBottomBar).slice(0, mostPages)
  const activePage = pages.find(({ path }) => isWithinPath(path, pathname))
  const isHidden = drawerIsOpen || keyboardIsVisible
  const marked = activePage?.key ?? (startPaths.includes(pathname) ? undefined : moreKey)

  const items = pages.map(({ key, path, icon }) => (
    <BottomBarItem
      key={key}
      uri={buildPath(path) ?? path}
      icon={toIconName(icon)}
      label={translate(toPageTitleKey(key))}
      aria-current={describeCurrent(path, pathname, key === activePage?.key)}
      onLayout={reportPlace(key)}
    />
  ))
  return (
    <Bar
      aria-label={t('favourites')}
      isHidden={isHidden}
      inert={isHidden}
      style={{ paddingLeft: left, paddingRight: right, paddingBottom: bottom }}
    >
      <Highlight place={marked === undefined ? undefined : places[marked]} />
      <Items>
        {items.slice(0, 2)}
        {userType === 'Staff' && StaffSearchButton && <StaffSearchButton />}
        {items.slice(2)}
        <BottomBarItem
          icon="bars"
          label={translate('more')}
          aria-haspopup="dialog"
          aria-expanded={drawerIsOpen}
          onClick={() => setDrawerIsOpen(!drawerIsOpen)}
          onLayout={reportPlace(moreKey)}
        />
      </Items>
    </Bar>
  )
}

const outOfView = -200

/** Stands behind the current item, and waits beside the screen while there is none. */
function Highlight({ place }: { place: DOMRect | undefined }) {
  const isNarrow = useWindowSize().width <= narrowScreenMaxWidth
  const width = isNarrow ? tabBarTabWidthNarrow : tabBarTabWidth
  const x = place ? place.left + (place.width - width) / 2 : outOfView
  return <HighlightBox style={{ width, transform: `translateX(${x}px)` }} />
}

const slideUp = keyframes`
  from {
    transform: translateY(100%);
  }
`

const Bar = styled('nav', ownProps())<{ isHidden: boolean }>`
  position: fixed;
  inset: auto 0 0;
  z-index: 5;
  box-sizing: content-box;
  height: ${tabBarHeight}px;
  border-radius: ${radius()} ${radius()} 0 0;
  background: linear-gradient(210deg, ${themeColor('primary', '700')}, ${themeColor('primary', '100')});
  color: ${contrastColor('primary')};
  transform: ${({ isHidden }) => (isHidden ? 'translateY(100%)' : 'none')};
  transition: transform ${drawerTransition};
  animation: ${slideUp} ${drawerTransition};

  /* over the room that the page leaves for it */
  ${flatMedia} {
    position: relative;
    flex: none;
    margin-top: -${tabBarHeight}px;
  }

  /* over the last rows of each sheet */
  @media print {
    display: none;
  }
`

const Items = styled.ul`
  position: relative;
  display: flex;
  height: 100%;
  margin: 0;
  padding: 0;
  list-style: none;
`

const HighlightBox = styled.div`
  position: absolute;
  top: ${(tabBarHeight - tabBarActiveTabHeight) / 2}px;
  left: 0;
  height: ${tabBarActiveTabHeight}px;
  border-radius: ${radius()};
  background: linear-gradient(
    15deg,
    color-mix(in srgb, currentColor 12%, transparent),
    color-mix(in srgb, currentColor 26%, transparent)
  );
  transition: transform ${drawerTransition};
`
