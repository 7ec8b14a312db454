/*
 * Keeps the place of the last opening event as state and hangs a menu panel there. The caller
 * spreads `triggerProps` on an element and puts the result of `renderMenu` in its own output;
 * without the latter nothing shows.
 */
import type { VirtualElement } from '@floating-ui/react'
import { type ComponentProps, type MouseEvent, useState } from 'react'
import { toArray } from '@/core/util/lists'
import { AnchoredLayer } from '../overlays/AnchoredLayer'
import { ContextMenuPanel } from './ContextMenuPanel'

interface PointerMenuOptions extends Omit<ComponentProps<typeof ContextMenuPanel>, 'onSelectItem'> {
  /** The events that open and close the menu. */
  eventName?: string | readonly string[]
}

/** A menu that opens where the pointer is. */
export function useContextMenuAtPointer({ eventName = 'onContextMenu', ...menu }: PointerMenuOptions) {
  // Place and open flag in one: null means closed.
  const [pointer, setPointer] = useState<VirtualElement | null>(null)
  const close = () => setPointer(null)

  function handleEvent(event: MouseEvent) {
    event.preventDefault()
    event.stopPropagation()
    // Without a width and height the rectangle is a single point, in the viewport coordinates that
    // the fixed layer uses.
    const place = new DOMRect(event.clientX, event.clientY)
    // An event while the menu is open closes it and doesn't move it.
    setPointer(pointer ? null : { getBoundingClientRect: () => place })
  }

  return {
    triggerProps: Object.fromEntries(toArray(eventName).map((name) => [name, handleEvent])),
    isOpen: pointer !== null,
    renderMenu: () => (
      <AnchoredLayer isOpen={pointer !== null} anchor={pointer} onClose={close} placement="right-start">
        <ContextMenuPanel {...menu} onSelectItem={close} />
      </AnchoredLayer>
    ),
  }
}
