import styled from '@emotion/styled'
import { useAtomValue } from 'jotai'
import { type CSSProperties, type PointerEvent, useEffect, useRef } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { hoverMedia } from '@/ui/layout/breakpoints'
import {
  colorAlpha,
  fontSize,
  ownProps,
  radius,
  readableColor,
  shadow,
  space,
  themeColor,
} from '@/ui/theme/styles'
import { splitTitle } from '../page/documentTitle'
import { useTabs } from './context'
import { smallestTabWidth, tabWidth } from './measures'
import { getPaneId } from './WorkspaceTabPane'
import type { WorkspaceTab } from './workspace'

interface WorkspaceTabButtonProps {
  tab: WorkspaceTab
  isActive: boolean
  index: number
  disableClose: boolean
  /** Its place while tabs are dragged. */
  dragStyle?: CSSProperties
  isDragged: boolean
  onPointerDown: (index: number, event: PointerEvent<HTMLElement>) => void
}

export const getTabId = (tab: WorkspaceTab) => `tab-${tab.id}`

/** Browsers let the Tab key begin at what `scrollIntoView` showed: on a new page that would skip all before it. */
function showInRow(tab: HTMLElement) {
  const row = tab.parentElement
  if (!row) return
  const [place, view] = [tab.getBoundingClientRect(), row.getBoundingClientRect()]
  row.scrollLeft += Math.min(place.left - view.left, 0) || Math.max(place.right - view.right, 0)
}

export function WorkspaceTabButton({
  tab,
  isActive,
  index,
  disableClose,
  dragStyle,
  isDragged,
  onPointerDown,
}: WorkspaceTabButtonProps) {
  const { t } = useI18n('main.tab-navigation')
  const workspace = useTabs()
  const { isLoading, title: fullTitle, icon = 'file' } = useAtomValue(tab.metaState)
  const { group, title } = splitTitle(fullTitle)
  const element = useRef<HTMLDivElement>(null)
  useEffect(() => {
    if (isActive && element.current) showInRow(element.current)
  }, [isActive])

  const close = () => workspace?.closeTab(tab)
  return (
    <TabBox
      ref={element}
      role="presentation"
      isActive={isActive}
      style={dragStyle}
      data-dragged={isDragged || undefined}
      onPointerDown={(event) => onPointerDown(index, event)}
      // the middle button would start the browser's own scrolling
      onMouseDown={(event) => event.button === 1 && event.preventDefault()}
      onAuxClick={(event) => event.button === 1 && close()}
    >
      <TabLabel
        id={getTabId(tab)}
        type="button"
        role="tab"
        aria-selected={isActive}
        aria-controls={getPaneId(tab)}
        aria-busy={isLoading || undefined}
        aria-keyshortcuts={disableClose ? undefined : 'Delete'}
        tabIndex={isActive ? 0 : -1}
        title={fullTitle}
        onClick={() => workspace?.activateTab(tab)}
      >
        <IconGlyph icon={isLoading ? 'circle-notch' : icon} spin={isLoading} />
        <Texts>
          {group && <small>{group}</small>}
          <span>{title || t('loading')}</span>
        </Texts>
      </TabLabel>
      {!disableClose && (
        <CloseButton
          className="close"
          type="button"
          tabIndex={-1}
          title={t('close')}
          aria-label={t('close')}
          aria-describedby={getTabId(tab)}
          onPointerDown={(event) => event.stopPropagation()}
          onClick={close}
        >
          <IconGlyph icon="times" />
        </CloseButton>
      )}
    </TabBox>
  )
}

const CloseButton = styled.button`
  position: absolute;
  right: ${space(2)};
  top: 50%;
  display: flex;
  align-items: center;
  justify-content: center;
  width: 1.5rem;
  height: 1.5rem;
  border-radius: ${radius()};
  transform: translateY(-50%);
  font-size: ${fontSize(1)};
  cursor: pointer;

  ${hoverMedia} {
    opacity: 0;

    &:hover {
      background: ${colorAlpha('body', 0.125)};
    }
  }

  &:focus-visible {
    opacity: 1;
  }
`

const TabBox = styled('div', ownProps())<{ isActive: boolean }>`
  position: relative;
  flex: 0 1 auto;
  width: ${tabWidth}rem;
  min-width: ${smallestTabWidth}rem;
  height: 100%;
  border-radius: ${radius()} ${radius()} 0 0;
  touch-action: pan-x;
  user-select: none;
  ${({ isActive, theme }) =>
    isActive &&
    `color: ${readableColor('primary')({ theme })};
    background: ${themeColor('windowBackground')({ theme })};
    box-shadow: inset 0 -2px ${themeColor('primary')({ theme })};`}

  /* there the page would become as wide as all tabs */
  @media print {
    min-width: 0;
  }

  &[data-dragged] {
    z-index: 1;
    background: ${themeColor('windowBackground')};
    box-shadow: ${shadow()};
  }

  ${hoverMedia} {
    &:hover > .close {
      opacity: 1;
    }

    &:not([data-dragged]):hover {
      ${({ isActive, theme }) => !isActive && `background: ${colorAlpha('body', 0.08)({ theme })};`}
    }
  }
`

const TabLabel = styled.button`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  width: 100%;
  height: 100%;
  padding: 0 2rem 0 ${space(3)};
  border-radius: inherit;
  text-align: left;
  cursor: pointer;

  ${hoverMedia} {
    div:not(:hover) > & {
      padding-right: ${space(2)};
    }
  }
`

const Texts = styled.span`
  display: flex;
  flex-direction: column;
  min-width: 0;
  font-size: ${fontSize(1)};
  line-height: 1.2;

  > * {
    overflow: hidden;
    white-space: nowrap;
    text-overflow: ellipsis;
  }

  > small {
    font-size: ${fontSize(0)};
    opacity: 0.7;
  }

  /* fainter, the colour of the active tab can't be read */
  [aria-selected='true'] > & > small {
    opacity: 1;
  }
`
