import type { SyntheticEvent } from 'react'
import { useHistory } from '@/core/router/context'
import { uniqueId } from '@/core/util/uniqueId'
import { openInCurrentWindow, openInNewWindow } from './address'
import type { KeyboardShortcuts } from './shortcuts'
import { useKeyboardShortcut } from './useKeyboardShortcut'

export type ClickHandler = (event: SyntheticEvent | KeyboardEvent) => unknown

/** What a control does when it is pressed: its own handler, an outside address or a route of the app. */
export interface ClickTarget {
  onClick?: ClickHandler
  href?: string
  linkTo?: string
  openLinkInNewWindow?: boolean
  /** In a new tab of the staff's workspace; only for routes. */
  openLinkInNewTab?: boolean
  /** Also runs the control, while typing too. */
  keyboardShortcut?: KeyboardShortcuts
  disabled?: boolean
}

export function useClickHandler(target: ClickTarget): ClickHandler | undefined {
  const { onClick, href, linkTo, openLinkInNewWindow, openLinkInNewTab, keyboardShortcut, disabled } = target
  const history = useHistory()

  function followLink() {
    if (href) (openLinkInNewWindow ? openInNewWindow : openInCurrentWindow)(href)
    else if (!linkTo) return
    else if (openLinkInNewWindow) openInNewWindow(linkTo)
    else history.push(linkTo, openLinkInNewTab ? { tabId: uniqueId() } : undefined)
  }

  function handleLinkClick(event: SyntheticEvent | KeyboardEvent) {
    event.preventDefault()
    event.stopPropagation()
    followLink()
  }

  const handler = onClick ?? (href || linkTo ? handleLinkClick : undefined)
  useKeyboardShortcut(keyboardShortcut, (event) => handler?.(event), {
    allowInInputs: true,
    disabled: disabled || !handler,
  })
  return disabled ? undefined : handler
}
