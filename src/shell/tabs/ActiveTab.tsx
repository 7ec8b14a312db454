import type { ReactNode } from 'react'
import { useTabs } from './context'
import { TabProvider } from './TabProvider'

/** For what stands outside the tabs and is about the page that shows. */
export function ActiveTab({ children }: { children: ReactNode }) {
  const tab = useTabs()?.activeTab
  return tab ? <TabProvider tab={tab}>{children}</TabProvider> : children
}
