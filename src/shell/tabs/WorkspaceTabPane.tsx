import styled from '@emotion/styled'
import { type FocusEvent, memo, type ReactNode, useEffect, useRef } from 'react'
import { Router } from '@/core/router/context'
import { isTypingTarget } from '@/ui/keyboard/shortcuts'
import { PrintingContext, useIsPrinting } from '@/ui/layout/printing'
import { Hideable } from '@/ui/overlays/Hideable'
import { ownProps, themeColor } from '@/ui/theme/styles'
import { focusHeading } from '../routes/focusHeading'
import { TabProvider } from './TabProvider'
import type { WorkspaceTab } from './workspace'

interface WorkspaceTabPaneProps {
  tab: WorkspaceTab
  isActive: boolean
  children: ReactNode
}

export const getPaneId = (tab: WorkspaceTab) => `tab-pane-${tab.id}`

/** The page of one tab; while hidden it stays as it is, scrolled and half filled in. */
export const WorkspaceTabPane = memo(function WorkspaceTabPane({
  tab,
  isActive,
  children,
}: WorkspaceTabPaneProps) {
  const keptFocus = useKeptFocus(isActive)
  const isPrinting = useIsPrinting() && isActive
  return (
    <Pane role="tabpanel" id={getPaneId(tab)} isActive={isActive} inert={!isActive} {...keptFocus}>
      <Hideable isHidden={!isActive}>
        <TabProvider tab={tab}>
          <PrintingContext value={isPrinting}>
            <Router history={tab.history}>{children}</Router>
          </PrintingContext>
        </TabProvider>
      </Hideable>
    </Pane>
  )
})

/** A shortcut that shows another tab leaves the focus nowhere: it goes on where it was in that tab. */
function useKeptFocus(isActive: boolean) {
  const ref = useRef<HTMLDivElement>(null)
  const latest = useRef<HTMLElement>(null)
  const wasActive = useRef(isActive)
  useEffect(() => {
    const isShownAgain = isActive && !wasActive.current
    wasActive.current = isActive
    const { activeElement } = document
    const isLost = activeElement === document.body || activeElement?.closest('[inert]')
    if (!isShownAgain || !isLost || !ref.current) return
    if (latest.current?.isConnected) latest.current.focus({ preventScroll: true })
    else focusHeading(ref.current)
  }, [isActive])
  return {
    ref,
    onFocus({ target }: FocusEvent<HTMLElement>) {
      // a field that gets the focus may open its menu
      latest.current = isTypingTarget(target) ? null : target
    },
  }
}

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

  /* its content would add empty sheets */
  @media print {
    contain: ${({ isActive }) => (isActive ? 'none' : 'size')};
  }
`
