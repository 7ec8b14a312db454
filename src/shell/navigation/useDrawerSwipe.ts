import { clamp } from 'es-toolkit'
import { type PointerEvent, useRef } from 'react'

interface Swipe {
  pointerId: number
  startX: number
  startY: number
  startTime: number
  /** The finger moves sideways; before that it may still want to scroll. */
  isDragging: boolean
}

/** Pixels after which a touch has a direction. */
const slop = 8

/** A quick flick closes too, in pixels a millisecond. */
const flickSpeed = 0.4

/**
 * Lets a finger push the open drawer away. Meanwhile the frame has the attribute `data-dragging`, and the
 * CSS variable `--openness` from 1 (open) to 0.
 */
export function useDrawerSwipe(drawerWidth: number, onClose: () => void) {
  const swipe = useRef<Swipe | null>(null)

  function letGo(frame: HTMLElement) {
    swipe.current = null
    frame.removeAttribute('data-dragging')
    frame.style.removeProperty('--openness')
  }

  return {
    onPointerDown({ pointerId, pointerType, clientX, clientY, timeStamp }: PointerEvent) {
      if (pointerType === 'mouse' || swipe.current) return
      swipe.current = {
        pointerId,
        startX: clientX,
        startY: clientY,
        startTime: timeStamp,
        isDragging: false,
      }
    },
    onPointerMove({ pointerId, clientX, clientY, currentTarget }: PointerEvent<HTMLElement>) {
      const current = swipe.current
      if (current?.pointerId !== pointerId) return
      const [x, y] = [clientX - current.startX, clientY - current.startY]
      if (!current.isDragging) {
        if (Math.hypot(x, y) < slop) return
        if (Math.abs(y) > Math.abs(x)) {
          swipe.current = null
          return
        }
        current.isDragging = true
        currentTarget.setPointerCapture(pointerId)
        currentTarget.setAttribute('data-dragging', '')
      }
      const openness = clamp(1 + x / drawerWidth, 0, 1)
      currentTarget.style.setProperty('--openness', String(openness))
    },
    onPointerUp({ pointerId, clientX, timeStamp, currentTarget }: PointerEvent<HTMLElement>) {
      const current = swipe.current
      if (current?.pointerId !== pointerId) return
      const distance = current.startX - clientX
      const speed = distance / Math.max(1, timeStamp - current.startTime)
      letGo(currentTarget)
      if (current.isDragging && (distance > drawerWidth / 3 || speed > flickSpeed)) onClose()
    },
    onPointerCancel({ currentTarget }: PointerEvent<HTMLElement>) {
      letGo(currentTarget)
    },
  }
}
