import styled from '@emotion/styled'
import { type ComponentProps, type ReactNode, useMemo } from 'react'
import { useLocation } from '@/core/router/context'
import { matchPath } from '@/core/router/patterns'
import type { PageDefinition } from '@/core/routes/definition'
import { usePageRoute } from '@/core/routes/pageRoute'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { Box } from '@/ui/primitives/layout/Box'
import { Callout } from '@/ui/primitives/notices/Callout'
import { NotFoundContent } from '@/ui/primitives/notices/NotFoundContent'
import { Code } from '@/ui/primitives/text/Code'
import { ownProps } from '@/ui/theme/styles'
import { Page } from '../page/Page'
import { SubNavigationSelect } from './SubNavigationSelect'
import { SubNavigationSideMenu } from './SubNavigationSideMenu'
import { SubPage } from './SubPage'
import { listSubPages } from './subPages'

interface SubNavigationLayoutProps extends Omit<ComponentProps<typeof Page>, 'type' | 'children'> {
  /** Registers the panels of the page's sidebar. */
  sidebar?: ReactNode
}

/** A page about one record: a menu of its sub-pages, and the one at the current address. */
export function SubNavigationLayout({ sidebar, ...page }: SubNavigationLayoutProps) {
  const route = usePageRoute()?.route
  const pages = useMemo(() => (route ? listSubPages(route) : []), [route])
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  return (
    <Page pullUpToRefresh={false} {...page} type="SubNavigation">
      {sidebar}
      {pages.length ? (
        <Row isStacked={isTouchOrSmall}>
          {isTouchOrSmall ? <SubNavigationSelect /> : <SubNavigationSideMenu />}
          <Content>
            <CurrentSubPage pages={pages} />
          </Content>
        </Row>
      ) : (
        <Callout error margin={[0, 2]}>
          <span>
            Pages using <Code inline>SubNavigationLayout</Code> require at least one sub-route to be defined!
          </span>
        </Callout>
      )}
    </Page>
  )
}

function CurrentSubPage({ pages }: { pages: readonly PageDefinition[] }) {
  const { pathname } = useLocation()
  const page = pages.find(({ path }) => matchPath(path, pathname))
  if (page) return <SubPage key={page.key} page={page} />
  return (
    <Box margin={3}>
      <NotFoundContent />
    </Box>
  )
}

const Row = styled('div', ownProps())<{ isStacked: boolean }>`
  flex: 1 1 auto;
  display: flex;
  flex-direction: ${({ isStacked }) => (isStacked ? 'column' : 'row')};
  min-height: 0;
  overflow: hidden;
`

const Content = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-width: 0;
  min-height: 0;
  overflow: auto;
`
