import type { PrimitiveAtom } from 'jotai'
import { createContext, useContext } from 'react'
import type { IconName } from '@/ui/icons/iconNames'
import type { PageSidebarItem } from '@/ui/page/PageSidebarTab'
import type { TagDescriptor } from '@/ui/primitives/Tags'
import type { PullSettings } from '../PullToRefresh'
import type { PageActionRegistry } from './headerActions'
import type { PageType } from './pageTypes'

/** The panels at the right side of a page; they can be open one at a time. */
export interface PageSidebarState {
  sidebarItemsAtom: PrimitiveAtom<readonly PageSidebarItem[]>
  activeSidebarItemIdAtom: PrimitiveAtom<string | undefined>
  /** Without an id all panels are closed. */
  setActiveSidebarItem: (id: string | undefined) => void
  /** An item with a known id takes the place of the one there. */
  registerSidebarItem: (item: PageSidebarItem) => void
  unregisterSidebarItem: (id: string) => void
  /** The element that the open item draws its panel in. */
  sidebarContentElementId: string
}

export interface PageContextValue extends PageSidebarState, PageActionRegistry {
  type: PageType
  badges: readonly TagDescriptor[]
  icon: IconName | undefined
  title: string
  subTitle: string | undefined
  setSubTitle: (text: string) => void
  /** Clears the sub-title if it is still this one. */
  unsetSubTitle: (text: string) => void
  hideHeader: boolean
  centered: boolean
  scroll: boolean
  /** What counts where no records tell it themselves. */
  isLoading: boolean
  /** The page's records can be searched from its header. */
  quickSearch: boolean
  /** False where pulling the content down does not refresh it. */
  pullUpToRefresh: boolean | PullSettings
  /** The page is a part of another, whose header and sidebar it shares. */
  isNested: boolean
  /** False for a nested page that would only repeat the title of the page around it. */
  hasOwnTitle: boolean
}

export const PageContext = createContext<PageContextValue | null>(null)

/** The page frame around a component; null outside one. */
export const usePageContext = (): PageContextValue | null => useContext(PageContext)
