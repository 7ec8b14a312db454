import { createContext, useContext } from 'react'
import type { IconName } from '@/ui/icons/iconNames'
import type { WorkspaceOperations, WorkspaceState, WorkspaceTab } from './workspace'

export interface TabsContextValue extends WorkspaceState, WorkspaceOperations {}

export const TabsContext = createContext<TabsContextValue | null>(null)

/** The staff's tabs; null where the app has a single page. */
export const useTabs = (): TabsContextValue | null => useContext(TabsContext)
/** @public */
export const useTabsContext = useTabs

/** The title stands apart, in the tab's own state: a page would be drawn again for having given it. */
export interface TabContextValue {
  tab: WorkspaceTab
  /** Without an icon the tab has none. */
  setTitle: (title: string | undefined, icon?: IconName) => void
  setLoading: (isLoading?: boolean) => void
}

export const TabContext = createContext<TabContextValue | null>(null)

/** The tab that a screen stands in; null outside the workspace. */
export const useTabContext = (): TabContextValue | null => useContext(TabContext)
