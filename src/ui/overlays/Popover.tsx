import styled from '@emotion/styled'
import { type MouseEvent, type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { useHistory } from '@/core/router/context'
import type { KeyboardShortcuts } from '../keyboard/shortcuts'
import { useKeyboardShortcut } from '../keyboard/useKeyboardShortcut'
import { AnchoredLayer } from './AnchoredLayer'
import type { TooltipPlacement } from './placement'
import { useControlAttributes } from './useControlAttributes'

interface PopoverProps {
  /** A click on it opens and closes the popover. */
  trigger: ReactNode
  /** Draws its own box. */
  children: ReactNode
  /** Keeps it open while true; the popover follows each change. */
  isOpen?: boolean
  onToggle?: (isOpen: boolean) => void
  showArrow?: boolean
  openOnKey?: KeyboardShortcuts
  placement?: TooltipPlacement
  /** Pixels between the trigger and the popover. */
  triggerOffset?: number
  /** Where the layer is placed. */
  container?: HTMLElement | null
}

/** A layer that its trigger opens: menus, pickers, small forms. */
export function Popover({
  trigger,
  children,
  isOpen: givenIsOpen,
  onToggle,
  showArrow,
  openOnKey,
  placement = 'bottom-center',
  triggerOffset = 8,
  container,
}: PopoverProps) {
  const [isOpen, setIsOpen] = useOpenState(givenIsOpen, onToggle)
  const [anchor, setAnchor] = useState<HTMLElement | null>(null)
  const history = useHistory()
  useEffect(() => history.listen(() => setIsOpen(false)), [history, setIsOpen])
  useKeyboardShortcut(openOnKey, () => setIsOpen(true))
  const isShown = isOpen || Boolean(givenIsOpen)
  useControlAttributes(anchor, { 'aria-haspopup': 'dialog', 'aria-expanded': String(isShown) })

  function handleClick(event: MouseEvent) {
    event.preventDefault()
    event.stopPropagation()
    setIsOpen(!isOpen)
  }

  return (
    <>
      <PopoverTrigger ref={setAnchor} onClick={handleClick}>
        {trigger}
      </PopoverTrigger>
      <AnchoredLayer
        isOpen={isShown}
        anchor={anchor}
        onClose={() => setIsOpen(false)}
        placement={placement}
        anchorOffset={triggerOffset}
        showArrow={showArrow}
        container={container}
      >
        {children}
      </AnchoredLayer>
    </>
  )
}

/** The popover's own state: it follows the caller's, and each of its changes is reported. */
function useOpenState(given: boolean | undefined, onToggle: PopoverProps['onToggle']) {
  const [isOpen, setIsOpen] = useState(given ?? false)
  const [lastGiven, setLastGiven] = useState(given)
  if (given !== lastGiven) {
    setLastGiven(given)
    if (given !== undefined) setIsOpen(given)
  }
  const reported = useRef(isOpen)
  // at once: a page that was chosen in it begins with the focus, which a popover that closes later gives to its trigger
  useLayoutEffect(() => {
    if (reported.current === isOpen) return
    reported.current = isOpen
    onToggle?.(isOpen)
  }, [isOpen, onToggle])
  return [isOpen, setIsOpen] as const
}

const PopoverTrigger = styled.span`
  display: inline-flex;
  align-items: center;
  max-width: 100%;
`
