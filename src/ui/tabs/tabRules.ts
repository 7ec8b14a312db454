import type { ComponentProps, ReactElement, ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import type { IconName } from '../icons/iconNames'
import type { Badge } from '../primitives/Badge'

export interface TabProps {
  id: string
  title: string
  /** An element is drawn as it is. */
  icon?: IconName | ReactElement
  iconColor?: ThemeColorName
  /** Stands in the menu of the tab before it. */
  sub?: boolean
  /** Shows as its icon alone while it isn't the active tab. */
  secondary?: boolean
  /** Drawn muted; it can be chosen all the same. */
  inactive?: boolean
  badge?: ComponentProps<typeof Badge>
  /** What the tab itself is called in the menu of its sub-tabs. */
  titleInSubMenu?: string
  children?: ReactNode
}

export interface TabChoiceProps {
  tabs: readonly TabProps[]
  activeId: string | undefined
  onSelect: (id: string) => void
}

export interface TopLevelTab extends TabProps {
  subTabs: TabProps[]
}

/** Whether a tab is the one with the id, or holds it in its menu. */
export const hasTab = (tab: TopLevelTab, id: string | undefined): boolean =>
  [tab, ...tab.subTabs].some((each) => each.id === id)

/** Puts sub-tabs under the top-level tab before them; one with none before it is a top-level tab. */
export function groupTabs(tabs: readonly TabProps[]): TopLevelTab[] {
  const groups: TopLevelTab[] = []
  for (const tab of tabs) {
    const parent = groups.at(-1)
    if (tab.sub && parent) parent.subTabs.push(tab)
    else groups.push({ ...tab, subTabs: [] })
  }
  return groups
}
