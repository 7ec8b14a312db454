import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { isMacOS } from '@/core/device/shell'
import { useKeyboardShortcut } from '@/ui/keyboard/useKeyboardShortcut'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { useElementRect } from '@/ui/layout/useElementRect'
import { ownProps, themeColor } from '@/ui/theme/styles'
import { DocumentTitle } from '../frame/DocumentTitle'
import { ActiveTab } from './ActiveTab'
import { useTabs } from './context'
import { tabPaneTopOffset } from './measures'
import { useOpenedTabs } from './useOpenedTabs'
import { WorkspaceTabPane } from './WorkspaceTabPane'
import { WorkspaceTabStrip } from './WorkspaceTabStrip'

const tabHotKeyPrefix = isMacOS ? 'ctrl.meta' : 'ctrl.alt'

/**
 * The tab strip and a page for each tab: `children` are the app's routes, drawn once a tab. A small screen has
 * no room for the strip, but keeps the pages as they are.
 */
export function TabbedWorkspace({ children }: { children: ReactNode }) {
  const workspace = useTabs()
  const openedTabs = useOpenedTabs(workspace)
  const { ref, rect } = useElementRect()
  const isSmall = useIsTouchOrSmallScreen()
  useKeyboardShortcut(`${tabHotKeyPrefix}.w`, ({ repeat }) => {
    if (!repeat) workspace?.closeCurrentTab()
  })
  useKeyboardShortcut(`${tabHotKeyPrefix}.tab`, () => workspace?.activateNextTab())
  useKeyboardShortcut(`${tabHotKeyPrefix}.shift.tab`, () => workspace?.activatePreviousTab())

  if (!workspace) return null
  const { activeTab } = workspace
  const isMaximized = workspace.isMaximized && !isSmall
  return (
    <Workspace ref={ref}>
      <ActiveTab>
        <DocumentTitle />
      </ActiveTab>
      {!isSmall && <WorkspaceTabStrip />}
      {rect && (
        <Panes
          isMaximized={isMaximized}
          style={
            isSmall
              ? { position: 'absolute', inset: 0 }
              : isMaximized
                ? { top: 0, left: 0, right: 0 }
                : { top: `calc(${rect.top}px + ${tabPaneTopOffset}rem)`, left: rect.left, width: rect.width }
          }
        >
          {openedTabs.map((tab) => (
            <WorkspaceTabPane key={tab.id} tab={tab} isActive={tab === activeTab}>
              {children}
            </WorkspaceTabPane>
          ))}
        </Panes>
      )}
    </Workspace>
  )
}

const Workspace = styled.div`
  position: relative;
  flex: 1;
  min-width: 0;
  min-height: 0;
`

// the shade above the pages covers the frame while they grow over it
const Panes = styled('div', ownProps())<{ isMaximized: boolean }>`
  position: fixed;
  bottom: 0;
  z-index: 1;
  transition: top 0.24s ease-out;

  /* no browser shrinks a page endlessly */
  @media print {
    right: 0;
    width: auto !important;
  }

  &::before {
    content: '';
    position: absolute;
    bottom: 100%;
    left: 0;
    right: 0;
    height: ${({ isMaximized }) => (isMaximized ? '100vh' : 0)};
    background: ${themeColor('pageBackground')};
    transition: height 0.24s ease-out;
  }
`
