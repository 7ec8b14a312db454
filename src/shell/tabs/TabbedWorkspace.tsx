import styled from '@emotion/styled'
import { type ReactNode, type RefObject, useLayoutEffect, useRef, useState } from 'react'
import { useKeyboardShortcut } from '@/ui/keyboard/useKeyboardShortcut'
import { ownProps, themeColor } from '@/ui/theme/styles'
import { useTabs } from './context'
import { tabPaneTopOffset } from './measures'
import { WorkspaceTabPane } from './WorkspaceTabPane'
import { WorkspaceTabStrip } from './WorkspaceTabStrip'

export const tabHotKeyPrefix = navigator.userAgent.includes('Mac OS') ? 'ctrl.meta' : 'ctrl.alt'

interface WindowArea {
  top: number
  left: number
  width: number
}

/** Where an element lies in the window; nothing until it is measured. */
function useWindowArea(element: RefObject<HTMLElement | null>): WindowArea | undefined {
  const [area, setArea] = useState<WindowArea>()
  useLayoutEffect(() => {
    const { current } = element
    if (!current) return
    function measure() {
      if (!current) return
      const { top, left, width } = current.getBoundingClientRect()
      setArea({ top, left, width })
    }
    measure()
    const observer = globalThis.ResizeObserver && new ResizeObserver(measure)
    observer?.observe(current)
    window.addEventListener('resize', measure)
    return () => {
      observer?.disconnect()
      window.removeEventListener('resize', measure)
    }
  }, [element])
  return area
}

/** The tab strip and a page for each tab: `children` are the app's routes, drawn once a tab. */
export function TabbedWorkspace({ children }: { children: ReactNode }) {
  const workspace = useTabs()
  const element = useRef<HTMLDivElement>(null)
  const area = useWindowArea(element)
  useKeyboardShortcut(`${tabHotKeyPrefix}.w`, () => workspace?.closeCurrentTab())
  useKeyboardShortcut(`${tabHotKeyPrefix}.tab`, () => workspace?.activateNextTab())
  useKeyboardShortcut(`${tabHotKeyPrefix}.shift.tab`, () => workspace?.activatePreviousTab())

  if (!workspace) return null
  const { tabs, activeTab, isMaximized } = workspace
  return (
    <Workspace ref={element}>
      <WorkspaceTabStrip />
      {area && (
        <Panes
          isMaximized={isMaximized}
          style={
            isMaximized
              ? { top: 0, left: 0, right: 0 }
              : { top: area.top + tabPaneTopOffset, left: area.left, width: area.width }
          }
        >
          {tabs.map((tab) => (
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
