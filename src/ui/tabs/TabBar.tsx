/*
 * Draws the headers of a set of tabs and reports the chosen id through `onSelect`; the choice
 * itself is held by the caller. The flat list is folded into top-level tabs with their sub-tabs,
 * and the empty tablist refers to the headers by element id. On a touch or small screen with too
 * many tabs, a select takes the place of the row. Keys move only the focus, and a sign at the end
 * tells what is wrong with the form around the tabs.
 */
import styled from '@emotion/styled'
import { type KeyboardEvent, useId } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconGlyph } from '../icons/IconGlyph'
import { useIsTouchOrSmallScreen } from '../layout/breakpoints'
import { scrollsByWheel } from '../layout/scrollsByWheel'
import { Tooltip } from '../overlays/Tooltip'
import { borderLine, space, surfaceBackground } from '../theme/styles'
import { TabHeader } from './TabHeader'
import { TabSelect } from './TabSelect'
import { groupTabs, hasTab, type TabChoiceProps } from './tabRules'
import { useFormErrorText } from './useFormErrorText'

/** More tabs than this don't fit on a phone. */
const mostOnSmallScreen = 4

export function TabBar({ tabs, activeId, onSelect }: TabChoiceProps) {
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const errorText = useFormErrorText()
  const word = useBundleTranslator('words')
  const listId = useId()
  // Counts sub-tabs too, as the list isn't grouped yet: three top-level tabs with two sub-tabs
  // make five and give the select. The hooks stand above this return, so their order holds when
  // the width changes.
  if (isTouchOrSmall && tabs.length > mostOnSmallScreen) {
    return (
      <Strip>
        <TabSelect tabs={tabs} activeId={activeId} onSelect={onSelect} />
      </Strip>
    )
  }
  const headers = groupTabs(tabs).map((tab, index) => ({ tab, elementId: `${listId}${index}` }))
  // Is -1 when no tab has the active id; the first header is then the tab stop, so the Tab key can
  // still reach the row.
  const activeIndex = headers.findIndex(({ tab }) => hasTab(tab, activeId))
  return (
    <Bar>
      {/* a list of tabs may hold nothing else, and beside some of them stands a menu */}
      <div role="tablist" aria-owns={headers.map(({ elementId }) => elementId).join(' ')} />
      <Headers ref={scrollsByWheel} onKeyDown={handleTabKeys}>
        {headers.map(({ tab, elementId }, index) => (
          <TabHeader
            key={tab.id}
            id={elementId}
            tab={tab}
            activeTabId={activeId}
            isTabStop={index === Math.max(activeIndex, 0)}
            onClick={({ id }) => onSelect(id)}
          />
        ))}
      </Headers>
      {errorText && (
        <Tooltip
          trigger={<IconGlyph icon="exclamation-circle" color="danger" title={word('error')} />}
          title={word('error')}
          label={errorText}
          color="danger"
        />
      )}
    </Bar>
  )
}

/** Left and right go through the tabs, Home and End to the ends; choosing one takes a press. */
function handleTabKeys(event: KeyboardEvent<HTMLElement>) {
  // The buttons that unfold sub-tabs have no tab role: a key pressed on one gives index -1 and is
  // left alone.
  const tabs = [...event.currentTarget.querySelectorAll<HTMLElement>('[role="tab"]')]
  const index = event.target instanceof HTMLElement ? tabs.indexOf(event.target) : -1
  // Both ends wrap. On the first of three tabs, left gives -1, which `at` reads as the last; on
  // the last, right gives 3 % 3 = 0.
  const targets: Record<string, number | undefined> = {
    ArrowLeft: index - 1,
    ArrowRight: (index + 1) % tabs.length,
    Home: 0,
    End: -1,
  }
  const target = targets[event.key]
  if (target === undefined || index < 0) return
  event.preventDefault()
  tabs.at(target)?.focus()
}

const Strip = styled.div`
  flex: none;
  padding: ${space(2)};
  background: ${surfaceBackground()};
`

const Bar = styled.div`
  flex: none;
  display: flex;
  align-items: center;
  gap: ${space(2)};
  padding: ${space(0, 2)};
  border-bottom: ${borderLine};
`

/**
 * Without `min-width: 0` the row couldn't get narrower than its tabs, and would push the error
 * sign out in place of scrolling.
 */
const Headers = styled.div`
  flex: 1 1 auto;
  display: flex;
  min-width: 0;
  overflow: auto hidden;
  scrollbar-width: none;
`
