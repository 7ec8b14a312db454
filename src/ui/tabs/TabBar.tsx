import styled from '@emotion/styled'
import type { KeyboardEvent } from 'react'
import { IconGlyph } from '../icons/IconGlyph'
import { useIsTouchOrSmallScreen } from '../layout/breakpoints'
import { Tooltip } from '../overlays/Tooltip'
import { borderLine, space, surfaceBackground } from '../theme/styles'
import { TabHeader } from './TabHeader'
import { TabSelect } from './TabSelect'
import { groupTabs, type TabProps } from './tabRules'
import { useFormErrorText } from './useFormErrorText'

interface TabBarProps {
  tabs: readonly TabProps[]
  activeId: string | undefined
  onSelect: (id: string) => void
}

/** More tabs than this don't fit on a phone. */
const mostOnSmallScreen = 4

export function TabBar({ tabs, activeId, onSelect }: TabBarProps) {
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const errorText = useFormErrorText()
  if (isTouchOrSmall && tabs.length > mostOnSmallScreen) {
    return (
      <Strip>
        <TabSelect tabs={tabs} activeId={activeId} onSelect={onSelect} />
      </Strip>
    )
  }
  return (
    <Bar>
      <Headers role="tablist" onKeyDown={handleTabKeys}>
        {groupTabs(tabs).map((tab) => (
          <TabHeader key={tab.id} tab={tab} activeTabId={activeId} onClick={({ id }) => onSelect(id)} />
        ))}
      </Headers>
      {errorText && (
        <Tooltip
          trigger={<IconGlyph icon="exclamation-circle" color="danger" title="Foutmelding" />}
          title="Foutmelding"
          label={errorText}
          color="danger"
        />
      )}
    </Bar>
  )
}

const steps: Record<string, number | undefined> = { ArrowLeft: -1, ArrowRight: 1 }

/** Left and right go through the tabs; choosing one takes a press. */
function handleTabKeys(event: KeyboardEvent<HTMLElement>) {
  const step = steps[event.key]
  const tabs = [...event.currentTarget.querySelectorAll<HTMLElement>('[role="tab"]')]
  const index = event.target instanceof HTMLElement ? tabs.indexOf(event.target) : -1
  if (!step || index < 0) return
  event.preventDefault()
  tabs.at((index + step) % tabs.length)?.focus()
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

const Headers = styled.div`
  flex: 1 1 auto;
  display: flex;
  min-width: 0;
  overflow: auto hidden;
  scrollbar-width: none;
`
