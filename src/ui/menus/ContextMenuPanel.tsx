import styled from '@emotion/styled'
import { type ComponentProps, isValidElement, type MouseEvent, type RefObject, useRef } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import { useFeedback } from '@/core/feedback/context'
import { useHistory } from '@/core/router/context'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { Text } from '@/ui/primitives/text/Text'
import { ActionListItem } from '../actions/ActionListItem'
import type { Action } from '../actions/action'
import { useActionContext } from '../actions/context'
import { executeAction } from '../actions/executeAction'
import { useKeyboardShortcut } from '../keyboard/useKeyboardShortcut'
import { listTabStops } from '../overlays/focusable'
import { LayerArrow } from '../overlays/LayerArrow'
import {
  borderLine,
  fontFamily,
  fontSize,
  ownProps,
  radius,
  space,
  surfaceBackground,
  themeColor,
} from '../theme/styles'
import { type MenuItems, useMenuEntries } from './useMenuEntries'

interface ContextMenuPanelProps extends ComponentProps<'div'> {
  items?: MenuItems
  /** Called after an action has run: the moment to close the menu. */
  onSelectItem?: () => void
  wide?: boolean
  /** Where a positioning layer wants the arrow that joins the panel to its trigger. */
  arrowProps?: ComponentProps<typeof LayerArrow>
  arrowColor?: ThemeColorName
}

/** The panel of every pop-up menu; a positioning layer places it. */
export function ContextMenuPanel({
  items,
  onSelectItem,
  wide = false,
  arrowProps,
  arrowColor,
  children,
  style,
  ...outer
}: ContextMenuPanelProps) {
  const { entries, isLoading, error } = useMenuEntries(items)
  const runAction = useRunAction(onSelectItem)
  const rows = useRef<HTMLDivElement>(null)
  useArrowKeys(rows)

  const isWaitingForPlace = style?.left === 0 && style.top === 0
  if (isWaitingForPlace) return <div style={style} {...outer} />
  return (
    <Outer style={style} {...outer} onContextMenu={preventBrowserMenu}>
      <Rows ref={rows} isWide={wide}>
        {isLoading && <LoadingIndicator padding={2} />}
        {Boolean(error) && <Text color="danger">{getErrorMessage(error)}</Text>}
        {entries.map((entry, index) => {
          // biome-ignore-start lint/suspicious/noArrayIndexKey: a divider has nothing but its place
          if (entry === '-') return <Divider key={index} />
          if (isValidElement(entry)) return <div key={entry.key ?? index}>{entry}</div>
          return <ActionListItem {...entry} key={entry.key ?? String(index)} actionHandler={runAction} />
          // biome-ignore-end lint/suspicious/noArrayIndexKey: as above
        })}
        {children}
      </Rows>
      {arrowProps && (
        <Arrow color={arrowColor}>
          <LayerArrow {...arrowProps} />
        </Arrow>
      )}
    </Outer>
  )
}

const preventBrowserMenu = (event: MouseEvent) => event.preventDefault()

function useRunAction(onSelectItem: (() => void) | undefined) {
  const context = useActionContext()
  const feedback = useFeedback()
  const history = useHistory()
  return async (action: Action) => {
    if (!feedback) throw new Error('A menu needs a feedback provider')
    await executeAction({ action, context, showDialog: feedback.showDialog, history })
    onSelectItem?.()
  }
}

/** The up and down keys go through the rows, round and round. */
function useArrowKeys(rows: RefObject<HTMLElement | null>) {
  function moveFocus({ key }: KeyboardEvent) {
    const stops = rows.current ? listTabStops(rows.current) : []
    const focused = document.activeElement
    const current = focused instanceof HTMLElement ? stops.indexOf(focused) : -1
    const next = key === 'ArrowDown' ? current + 1 : Math.max(current, 0) - 1
    stops.at(next % stops.length)?.focus()
  }
  useKeyboardShortcut(['up', 'down'], moveFocus)
}

const Outer = styled.div`
  position: relative;
  z-index: 1;
`

const Rows = styled('div', ownProps())<{ isWide: boolean }>`
  display: flex;
  flex-direction: column;
  gap: 0.66em;
  width: ${({ isWide }) => (isWide ? 360 : 280)}px;
  max-width: 100%;
  min-height: 100px;
  max-height: min(600px, var(--available-height, 600px));
  padding: ${space(1)};
  overflow: hidden auto;
  overscroll-behavior: contain;
  border-radius: ${radius()};
  box-shadow: 0 4px 20px rgb(0 0 0 / 25%);
  background: ${surfaceBackground('DetailPanel')};
  color: ${themeColor('body')};
  font-family: ${fontFamily('body')}, sans-serif;
  font-size: ${fontSize(1)};
  user-select: none;
`

const Divider = styled.hr`
  flex: none;
  width: 100%;
  margin: 0;
  border: none;
  border-top: ${borderLine};
`

const Arrow = styled('div', ownProps('color'))<{ color?: ThemeColorName }>`
  > span {
    border: none;
    background: linear-gradient(
      135deg,
      transparent 50%,
      ${({ color = 'windowBackground', theme }) => themeColor(color)({ theme })} 50%
    );
  }
`
