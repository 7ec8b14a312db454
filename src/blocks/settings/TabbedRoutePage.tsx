import styled from '@emotion/styled'
import { Children, type ComponentProps, isValidElement, type ReactNode } from 'react'
import { useHistory, useLocation } from '@/core/router/context'
import { usePageRoute } from '@/core/routes/pageRoute'
import { Page } from '@/shell/page/Page'
import { Tabs } from '@/ui/tabs/Tabs'
import { space } from '@/ui/theme/styles'

interface TabbedRoutePageProps extends ComponentProps<typeof Page> {
  hideTabs?: boolean
  /** Panels of the page's sidebar. */
  sidebar?: ReactNode
}

/**
 * A page whose children are `Tab` elements, all of which stay. They have addresses of their own where the
 * page's route takes longer ones.
 */
export const TabbedRoutePage = ({ children, hideTabs, sidebar, ...page }: TabbedRoutePageProps) => (
  <Page scroll={false} {...page}>
    {sidebar}
    <Area>
      <Tabs hideTabs={hideTabs} alwaysRender {...useTabOfAddress(children)}>
        {children}
      </Tabs>
    </Area>
  </Page>
)

function useTabOfAddress(tabs: ReactNode) {
  const history = useHistory()
  const { pathname } = useLocation()
  const page = usePageRoute()
  if (!page?.route.rendersSubPages) return {}
  const { url } = page.match
  const named = pathname.slice(url.length + 1)
  const isThere = Children.toArray(tabs).some(
    (tab) => isValidElement<{ id?: string }>(tab) && tab.props.id === named,
  )
  return {
    activeTab: isThere ? named : undefined,
    onSelectTab: (id: string) => id !== named && history.push(`${url}/${id}`),
  }
}

/** Keeps the content off the bar of tabs. */
const Area = styled.div`
  display: contents;

  > div {
    gap: ${space(2)};
  }
`
