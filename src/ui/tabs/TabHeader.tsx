import styled from '@emotion/styled'
import { useState } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { ActionListItem } from '../actions/ActionListItem'
import { IconGlyph } from '../icons/IconGlyph'
import { hoverMedia, mediaBelow } from '../layout/breakpoints'
import { ContextMenuPanel } from '../menus/ContextMenuPanel'
import { Popover } from '../overlays/Popover'
import { Badge } from '../primitives/Badge'
import { fontSize, ownProps, readableColor, space, themeColor } from '../theme/styles'
import { hasTab, type TabProps, type TopLevelTab } from './tabRules'

interface SubTabMenuProps {
  tab: TopLevelTab
  activeTabId: string | undefined
  onClick: (tab: TabProps) => void
}

interface TabHeaderProps extends SubTabMenuProps {
  id: string
  /** The Tab key stops at one of the tabs; the arrows lead to the others. */
  isTabStop: boolean
}

/** A top-level tab in the bar; its sub-tabs unfold from it. */
export function TabHeader({ id, tab, activeTabId, isTabStop, onClick }: TabHeaderProps) {
  const activeSubTab = tab.subTabs.find(({ id }) => id === activeTabId)
  const isActive = hasTab(tab, activeTabId)
  const shown = activeSubTab ?? tab
  const isIconOnly = Boolean(tab.secondary && tab.icon && !isActive)
  const button = {
    id,
    type: 'button',
    role: 'tab',
    title: tab.title,
    'aria-selected': isActive,
    tabIndex: isTabStop ? 0 : -1,
    onClick: () => onClick(tab),
  } as const

  return (
    <Header isActive={isActive}>
      {isIconOnly ? (
        <IconTab {...button} aria-label={tab.title} color={tab.iconColor}>
          <TabIcon icon={tab.icon} />
        </IconTab>
      ) : (
        <TextTab {...button} isActive={isActive} isMuted={tab.inactive}>
          <TabIcon
            icon={activeSubTab?.icon ?? tab.icon}
            iconColor={tab.inactive ? 'muted' : shown.iconColor}
          />
          <Title>{shown.title}</Title>
          {tab.badge && <Badge {...tab.badge} />}
        </TextTab>
      )}
      {tab.subTabs.length > 0 && (
        <SubTabMenu
          tab={tab}
          activeTabId={activeTabId}
          onClick={onClick}
          isMarked={activeSubTab !== undefined}
        />
      )}
    </Header>
  )
}

const TabIcon = ({ icon, iconColor }: Pick<TabProps, 'icon' | 'iconColor'>) =>
  typeof icon === 'string' ? <IconGlyph icon={icon} color={iconColor} /> : icon

function SubTabMenu({ tab, activeTabId, onClick, isMarked }: SubTabMenuProps & { isMarked: boolean }) {
  const [isOpen, setIsOpen] = useState(false)
  const entries = [{ ...tab, title: tab.titleInSubMenu ?? tab.title }, ...tab.subTabs]
  const choose = (id: string) => {
    setIsOpen(false)
    const chosen = [tab, ...tab.subTabs].find((entry) => entry.id === id)
    if (chosen) onClick(chosen)
  }
  return (
    <Popover
      isOpen={isOpen}
      onToggle={setIsOpen}
      triggerOffset={12}
      trigger={
        <MenuButton type="button" aria-label={tab.title} isMarked={isMarked}>
          <IconGlyph icon="angle-down" />
        </MenuButton>
      }
    >
      <ContextMenuPanel>
        {entries.map(({ id, title, icon }) => (
          <ActionListItem
            key={id}
            label={title}
            icon={icon}
            isActive={id === activeTabId}
            onAction={() => choose(id)}
          />
        ))}
      </ContextMenuPanel>
    </Popover>
  )
}

const Header = styled('div', ownProps())<{ isActive: boolean }>`
  flex: none;
  display: flex;
  align-items: center;
  border-bottom: 2px solid ${({ isActive, theme }) => (isActive ? themeColor('primary')({ theme }) : 'transparent')};
  transition: border-color 150ms;

  ${mediaBelow('sm')} {
    flex: 1 1 0;
    min-width: 0;
  }

  :focus-visible {
    outline-offset: -2px;
  }
`

const TextTab = styled('button', ownProps())<{ isActive: boolean; isMuted?: boolean }>`
  position: relative;
  flex: 1 1 auto;
  display: flex;
  align-items: center;
  justify-content: center;
  gap: ${space(1)};
  min-width: 0;
  min-height: 2.75rem;
  padding: ${space(2)};
  font-size: ${fontSize(2)};
  white-space: nowrap;
  color: ${({ isActive, isMuted, theme }) =>
    readableColor(isActive && !isMuted ? 'primary' : 'muted')({ theme })};
  cursor: pointer;

  ${hoverMedia} {
    &:hover {
      ${({ isActive, theme }) => !isActive && `color: ${readableColor('secondary')({ theme })};`}
    }
  }

  ${mediaBelow('sm')} {
    flex-direction: column;
    align-self: flex-start;
    font-size: ${fontSize(0)};
    /* cut short, periods such as those of two years read alike */
    white-space: normal;

    > .icon {
      font-size: ${fontSize(3)};
    }

    > .badge {
      position: absolute;
      top: ${space(1)};
      left: calc(50% + 0.8em);
      padding: 0.2em;
    }
  }
`

const Title = styled.span`
  max-width: 100%;
  overflow: hidden;
  text-overflow: ellipsis;
`

const IconTab = styled('button', ownProps('color'))<{ color?: ThemeColorName }>`
  min-height: 2.75rem;
  padding: ${space(2)};
  color: ${readableColor('muted')};
  cursor: pointer;

  ${hoverMedia} {
    &:hover {
      color: ${({ color = 'secondary', theme }) => readableColor(color)({ theme })};
      text-decoration: underline;
    }
  }
`

const MenuButton = styled('button', ownProps())<{ isMarked: boolean }>`
  padding: ${space(2, 1)};
  color: ${({ isMarked, theme }) => readableColor(isMarked ? 'primary' : 'muted')({ theme })};
  cursor: pointer;

  ${hoverMedia} {
    &:hover {
      color: ${readableColor('secondary')};
    }
  }
`
