import { type CSSProperties, type PointerEvent, useEffect, useRef, useState } from 'react'

interface Drag {
  from: number
  to: number
  /** How far the tab is from its own place, in pixels. */
  offset: number
  width: number
}

/** A press that moves less is a click. */
const dragThreshold = 5
/** So near to the strip's end, in pixels, it scrolls along. */
const scrollZone = 40

/** Where a tab lands: it changes places with the neighbours whose middle its own has reached. */
function findDropIndex(middles: readonly number[], from: number, middle: number): number {
  const isBefore = (other: number, index: number) => (index > from ? other <= middle : other < middle)
  return middles.filter((other, index) => index !== from && isBefore(other, index)).length
}

/** Reorders the children of a strip by dragging one sideways. */
export function useTabDragging(onDrop: (from: number, to: number) => void) {
  const [drag, setDrag] = useState<Drag | null>(null)
  const stop = useRef<() => void>(undefined)
  useEffect(() => () => stop.current?.(), [])

  function startDragging(from: number, event: PointerEvent<HTMLElement>) {
    const strip = event.currentTarget.parentElement
    if (event.button !== 0 || !strip) return
    const boxes = [...strip.children].map((tab) => tab.getBoundingClientRect())
    const middles = boxes.map(({ left, width }) => left + width / 2)
    const width = boxes[from]?.width ?? 0
    const start = event.clientX
    const startScroll = strip.scrollLeft
    let current: Drag | null = null

    function handleMove({ clientX }: globalThis.PointerEvent) {
      if (!strip || (!current && Math.abs(clientX - start) < dragThreshold)) return
      const { left, right } = strip.getBoundingClientRect()
      if (clientX > right - scrollZone) strip.scrollLeft += 12
      if (clientX < left + scrollZone) strip.scrollLeft -= 12
      const offset = clientX - start + strip.scrollLeft - startScroll
      const to = findDropIndex(middles, from, (middles[from] ?? 0) + offset)
      current = { from, to, offset, width }
      setDrag(current)
    }
    function finish({ type }: Event) {
      stop.current?.()
      if (!current || type !== 'pointerup') return
      // the press ends in a click, which would open the tab
      window.addEventListener('click', preventClick, { capture: true, once: true })
      setTimeout(() => window.removeEventListener('click', preventClick, { capture: true }))
      onDrop(current.from, current.to)
    }
    stop.current = () => {
      window.removeEventListener('pointermove', handleMove)
      window.removeEventListener('pointerup', finish)
      window.removeEventListener('pointercancel', finish)
      setDrag(null)
    }
    window.addEventListener('pointermove', handleMove)
    window.addEventListener('pointerup', finish)
    window.addEventListener('pointercancel', finish)
  }

  /** The dragged tab follows the pointer, those that it passed make room. */
  function getDragStyle(index: number): CSSProperties | undefined {
    if (!drag) return undefined
    if (index === drag.from) return { transform: `translateX(${drag.offset}px)` }
    const isPassed = (index - drag.from) * (index - drag.to) <= 0
    const shift = isPassed ? Math.sign(drag.from - drag.to) * drag.width : 0
    return { transform: `translateX(${shift}px)`, transition: 'transform 0.15s' }
  }

  return { draggedIndex: drag?.from, startDragging, getDragStyle }
}

function preventClick(event: Event) {
  event.preventDefault()
  event.stopPropagation()
}
