import styled from '@emotion/styled'
import type { CSSProperties, ReactNode } from 'react'
import { isMacOS } from '@/core/device/shell'
import { useKeyboardShortcut } from '@/ui/keyboard/useKeyboardShortcut'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { useIsPrinting } from '@/ui/layout/printing'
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
  const isPrinting = useIsPrinting()
  useKeyboardShortcut(`${tabHotKeyPrefix}.w`, ({ repeat }) => {
    if (!repeat) workspace?.closeCurrentTab()
  })
  useKeyboardShortcut(`${tabHotKeyPrefix}.tab`, () => workspace?.activateNextTab())
  useKeyboardShortcut(`${tabHotKeyPrefix}.shift.tab`, () => workspace?.activatePreviousTab())

  if (!workspace) return null
  const { activeTab, closingTabs } = workspace
  const isMaximized = workspace.isMaximized && !isSmall
  return (
    <Workspace ref={ref}>
      <ActiveTab>
        <DocumentTitle />
      </ActiveTab>
      {!isSmall && <WorkspaceTabStrip />}
      {rect && (
        <Panes isMaximized={isMaximized} style={placePanes(rect, { isSmall, isPrinting, isMaximized })}>
          {[...openedTabs, ...closingTabs].map((tab) => (
            <WorkspaceTabPane key={tab.id} tab={tab} isActive={tab === activeTab}>
              {children}
            </WorkspaceTabPane>
          ))}
        </Panes>
      )}
    </Workspace>
  )
}

type PanesState = Record<'isSmall' | 'isPrinting' | 'isMaximized', boolean>

function placePanes(
  { top, left, width }: DOMRect,
  { isSmall, isPrinting, isMaximized }: PanesState,
): CSSProperties {
  if (isSmall) return { position: 'absolute', inset: 0 }
  // what is fixed would be on each sheet
  if (isPrinting) return { position: 'absolute', inset: `${tabPaneTopOffset}rem 0 0`, transition: 'none' }
  if (isMaximized) return { top: 0, left: 0, right: 0 }
  return { top: `calc(${top}px + ${tabPaneTopOffset}rem)`, left, width }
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
