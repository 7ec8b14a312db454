import styled from '@emotion/styled'
import { memo, type ReactNode } from 'react'
import { Router } from '@/core/router/context'
import { Hideable } from '@/ui/overlays/Hideable'
import { ownProps, themeColor } from '@/ui/theme/styles'
import { TabProvider } from './TabProvider'
import type { WorkspaceTab } from './workspace'

interface WorkspaceTabPaneProps {
  tab: WorkspaceTab
  isActive: boolean
  children: ReactNode
}

export const getPaneId = (tab: WorkspaceTab) => `tab-pane-${tab.id}`

/** The page of one tab; while hidden it stays as it is, scrolled and half filled in. */
export const WorkspaceTabPane = memo(({ tab, isActive, children }: WorkspaceTabPaneProps) => (
  <Pane role="tabpanel" id={getPaneId(tab)} isActive={isActive} inert={!isActive}>
    <Hideable isHidden={!isActive}>
      <TabProvider tab={tab}>
        <Router history={tab.history}>{children}</Router>
      </TabProvider>
    </Hideable>
  </Pane>
))

// hidden by visibility: without a box of its own a page would lose its scroll positions and its measures
const Pane = styled('div', ownProps())<{ isActive: boolean }>`
  position: absolute;
  inset: 0;
  display: flex;
  flex-direction: column;
  overflow: hidden;
  background: ${themeColor('pageBackground')};
  visibility: ${({ isActive }) => (isActive ? 'visible' : 'hidden')};
  z-index: ${({ isActive }) => (isActive ? 1 : 0)};
`
