/*
 * Draws the tabs as a row that scrolls when they don't fit, with the link to a new tab beside it.
 * Tabs and their order come from the context; keys and dragging only call its operations, and the
 * row follows from the new state. Positions in the row equal positions in `tabs`, which both the
 * key handling and the dragging rely on.
 */
import styled from '@emotion/styled'
import { clamp } from 'es-toolkit'
import type { KeyboardEvent } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { scrollsByWheel } from '@/ui/layout/scrollsByWheel'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { colorAlpha, radius, space, themeColor } from '@/ui/theme/styles'
import { type TabsContextValue, useTabs } from './context'
import { tabPaneTopOffset } from './measures'
import { useTabDragging } from './useTabDragging'
import { getTabId, WorkspaceTabButton } from './WorkspaceTabButton'

/**
 * The infinite steps are cut off by the clamp below: with four tabs, Home on the third gives 2 -
 * Infinity, so 0, and End gives 3.
 */
const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, Home: -Infinity, End: Infinity }

/** The arrows go along the tabs, with shift they take the tab with them; Delete closes it. */
function handleTabKey(event: KeyboardEvent<HTMLElement>, { tabs, moveTab, closeTab }: TabsContextValue) {
  const labels = [...event.currentTarget.querySelectorAll<HTMLElement>('[role=tab]')]
  // A key pressed on a close button finds no label: the index is -1, `tabs[-1]` is undefined and
  // nothing happens.
  const index = event.target instanceof HTMLElement ? labels.indexOf(event.target) : -1
  const tab = tabs[index]
  const step = steps[event.key]
  if (!tab) return
  if (event.key === 'Delete') {
    // held down it would close all the others too
    if (event.repeat) return
    // Chosen before the tab closes, while its label still has a place among the others: the one to
    // the left, or for the first tab the one to the right. The focus moves only if the tab did
    // close.
    const neighbour = labels[index - 1] ?? labels[index + 1]
    if (closeTab(tab)) neighbour?.focus()
  } else if (step !== undefined) {
    // Otherwise the browser would scroll the row for these keys as well.
    event.preventDefault()
    const target = clamp(index + step, 0, tabs.length - 1)
    if (event.shiftKey) moveTab(tab, target)
    else labels[target]?.focus()
  }
}

/** The open tabs in a row, and the link to a new one. */
export function WorkspaceTabStrip() {
  const { t } = useI18n('main.tab-navigation')
  const workspace = useTabs()
  const { draggedIndex, startDragging, getDragStyle } = useTabDragging((from, to) => {
    const tab = workspace?.tabs[from]
    if (tab) workspace.moveTab(tab, to)
  })
  if (!workspace) return null
  const { tabs, activeTab } = workspace
  return (
    <Strip>
      {/* a list of tabs may hold nothing else, and beside each of these stands a button */}
      <div role="tablist" aria-label={t('label')} aria-owns={tabs.map(getTabId).join(' ')} />
      <TabRow ref={scrollsByWheel} onKeyDown={(event) => handleTabKey(event, workspace)}>
        {tabs.map((tab, index) => (
          <WorkspaceTabButton
            key={tab.id}
            tab={tab}
            index={index}
            isActive={tab === activeTab}
            disableClose={tabs.length === 1}
            dragStyle={getDragStyle(index)}
            isDragged={index === draggedIndex}
            onPointerDown={startDragging}
          />
        ))}
      </TabRow>
      <NewTabLink to={staffRoutes.newTab} openInNewTab title={t('new-tab')} aria-label={t('new-tab')}>
        <IconGlyph icon="plus" />
      </NewTabLink>
    </Strip>
  )
}

const Strip = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(1)};
  height: ${tabPaneTopOffset}rem;
  padding-right: ${space(2)};
  color: ${themeColor('body')};
`

/**
 * Its children have to be the tabs alone: dragging measures them by index and counts them to find
 * where a tab lands.
 */
const TabRow = styled.div`
  display: flex;
  gap: 2px;
  min-width: 0;
  height: 100%;
  overflow: auto hidden;
  scrollbar-width: none;
`

const NewTabLink = styled(RouterLink)`
  flex: none;
  display: flex;
  align-items: center;
  justify-content: center;
  width: 2rem;
  height: 2rem;
  border-radius: ${radius()};
  color: ${themeColor('muted')};

  ${hoverMedia} {
    &:hover {
      color: ${themeColor('body')};
      background: ${colorAlpha('body', 0.125)};
    }
  }
`
