import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { PageDefinition } from '@/core/routes/definition'
import { useRoutesContext } from '@/core/routes/RoutesProvider'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { ownProps } from '@/ui/theme/styles'
import { useTabs } from '../tabs/context'
import { MainNavigation } from './MainNavigation'
import { drawerSlide, drawerTransition, navigationRailWidth } from './measures'
import { NavigationDrawer, useDrawer } from './NavigationDrawer'

interface AppLayoutProps {
  /** The top-level pages; by default those of the running app. */
  menu?: PageDefinition[]
  children: ReactNode
}

/** The pages with the navigation beside them: a rail where there is a mouse and room, else a drawer. */
export function AppLayout({ menu, children }: AppLayoutProps) {
  const { routes } = useRoutesContext()
  const pages = menu ?? routes
  const hasDrawer = useIsTouchOrSmallScreen()
  const isMaximized = useTabs()?.isMaximized
  const { isOpen, close, swipe } = useDrawer(hasDrawer)
  // the pages keep their place among the elements: what was typed outlives a window that is made smaller
  return (
    <Frame {...(isOpen && swipe)}>
      {!hasDrawer && !isMaximized && (
        <RailColumn>
          <MainNavigation pages={pages} />
        </RailColumn>
      )}
      <Pages isAside={isOpen} isBesideRail={!hasDrawer} inert={isOpen}>
        {children}
      </Pages>
      {hasDrawer && <NavigationDrawer pages={pages} isOpen={isOpen} close={close} />}
    </Frame>
  )
}

// while a finger moves the drawer, everything follows it at once
const Frame = styled.div`
  position: relative;
  flex: 1 1 0;
  display: flex;
  min-height: 0;

  &[data-dragging] > * {
    transition: none;
  }
`

// the sub-menus open over the pages
const RailColumn = styled.div`
  position: absolute;
  inset: 0 auto 0 0;
  z-index: 10;
`

// without a transform when closed: it would hold whatever is fixed to the window; beside the rail they are there at
// once, as the tabs measure where they lie
const Pages = styled('main', ownProps())<{ isAside: boolean; isBesideRail: boolean }>`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  min-width: 0;
  padding-left: ${({ isBesideRail }) => (isBesideRail ? navigationRailWidth : 0)}rem;
  overflow: hidden;
  transform: ${({ isAside }) => (isAside ? `translateX(calc(${drawerSlide}px * var(--openness, 1)))` : 'none')};
  transition: ${({ isBesideRail }) => (isBesideRail ? 'none' : `transform ${drawerTransition}`)};
`
