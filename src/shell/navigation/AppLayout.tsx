import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { PageDefinition } from '@/core/routes/definition'
import { useRoutesContext } from '@/core/routes/RoutesProvider'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { useTabs } from '../tabs/context'
import { DrawerLayout } from './DrawerLayout'
import { MainNavigation } from './MainNavigation'
import { navigationRailWidth } from './measures'

interface AppLayoutProps {
  /** The top-level pages; by default those of the running app. */
  menu?: PageDefinition[]
  children: ReactNode
}

/** The pages with the navigation beside them: a rail where there is a mouse and room, else a drawer. */
export function AppLayout({ menu, children }: AppLayoutProps) {
  const { routes } = useRoutesContext()
  const pages = menu ?? routes
  const Layout = useIsTouchOrSmallScreen() ? DrawerLayout : RailLayout
  return <Layout pages={pages}>{children}</Layout>
}

function RailLayout({ pages, children }: { pages: PageDefinition[]; children: ReactNode }) {
  const isMaximized = useTabs()?.isMaximized
  return (
    <Frame>
      {!isMaximized && (
        <RailColumn>
          <MainNavigation pages={pages} />
        </RailColumn>
      )}
      <Pages>{children}</Pages>
    </Frame>
  )
}

const Frame = styled.div`
  position: relative;
  flex: 1 1 0;
  display: flex;
  min-height: 0;
`

// the sub-menus open over the pages
const RailColumn = styled.div`
  position: absolute;
  inset: 0 auto 0 0;
  z-index: 10;
`

const Pages = styled.main`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  min-width: 0;
  padding-left: ${navigationRailWidth}rem;
  overflow: hidden;
`
