import { createContext, type ReactNode, useCallback, useContext, useMemo, useState } from 'react'
import { usePageRoute } from '@/core/routes/pageRoute'
import type { IconName } from '@/ui/icons/iconNames'
import { toIconName } from '@/ui/icons/toIconName'
import type { TagDescriptor } from '@/ui/primitives/Tags'
import type { PullSettings } from '../PullToRefresh'
import { usePageTitle } from '../routes/usePageTitle'
import { PageContext, type PageSidebarState } from './context'
import { type PageAction, usePageActionRegistry, usePageActions } from './headerActions'
import { usePageParts } from './pageParts'
import { type PageType, pageTypeSettings } from './pageTypes'
import { usePageSidebar } from './usePageSidebar'

export interface PageProviderProps {
  type?: PageType
  /** The content scrolls as a whole; by default as is usual for the type. */
  scroll?: boolean
  actions?: readonly PageAction[]
  badges?: readonly TagDescriptor[]
  icon?: IconName
  title?: string
  /** The sidebar item that is open at first. */
  openWithSidebarItem?: string
  /** False switches it off; an object holds settings of the gesture. */
  pullUpToRefresh?: boolean | PullSettings
  isLoading?: boolean
  children?: ReactNode
}

const noActions: readonly PageAction[] = []
const noBadges: readonly TagDescriptor[] = []

/** The sidebar of the outermost page; those inside it put their panels there. */
const PageSidebarContext = createContext<PageSidebarState | null>(null)

function useSubTitle() {
  const [subTitle, setSubTitle] = useState<string>()
  const unsetSubTitle = useCallback(
    (text: string) => setSubTitle((current) => (current === text ? undefined : current)),
    [],
  )
  return { subTitle, setSubTitle, unsetSubTitle }
}

/** What a page and the components in it share; `Page` draws the frame to it. */
export function PageProvider({
  type = 'Content',
  scroll,
  actions = noActions,
  badges = noBadges,
  icon,
  title,
  openWithSidebarItem,
  pullUpToRefresh = true,
  isLoading = false,
  children,
}: PageProviderProps) {
  const parts = usePageParts()
  const routeTitle = usePageTitle()
  const routeIcon = toIconName(usePageRoute()?.route.icon)
  const registry = usePageActionRegistry()
  const ownSidebar = usePageSidebar(openWithSidebarItem)
  const outerSidebar = useContext(PageSidebarContext)
  const sidebar = outerSidebar ?? ownSidebar
  const { subTitle, setSubTitle, unsetSubTitle } = useSubTitle()
  usePageActions(actions)

  const settings = pageTypeSettings[type]
  const shown = {
    type,
    badges,
    icon: icon ?? routeIcon,
    title: title ?? routeTitle ?? 'Untitled page',
    subTitle,
    setSubTitle,
    unsetSubTitle,
    hideHeader: settings.hideHeader,
    centered: settings.centered,
    scroll: scroll ?? settings.scroll,
    isLoading,
    quickSearch: Boolean(parts.QuickSearch),
    pullUpToRefresh,
    isNested: outerSidebar !== null,
    hasOwnTitle: outerSidebar === null || title !== undefined,
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: the members are what the value is made of
  const value = useMemo(
    () => ({ ...registry, ...sidebar, ...shown }),
    [registry, sidebar, ...Object.values(shown)],
  )
  return (
    <PageSidebarContext value={sidebar}>
      <PageContext value={value}>{children}</PageContext>
    </PageSidebarContext>
  )
}
