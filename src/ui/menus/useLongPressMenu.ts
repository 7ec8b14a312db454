import { type TouchEvent, useRef } from 'react'

/** A little longer than browsers wait that know this gesture themselves. */
const pressTime = 600

/** Where a finger that stays down opens no menu by itself, it now does as a right click would. */
export function useLongPressMenu() {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const isOpened = useRef(false)
  const cancel = () => clearTimeout(timer.current)

  function handleTouchStart({ target, touches }: TouchEvent) {
    cancel()
    isOpened.current = false
    const finger = touches[0]
    if (!finger || touches.length > 1) return
    const { clientX, clientY } = finger
    timer.current = setTimeout(() => {
      isOpened.current = true
      target.dispatchEvent(
        new MouseEvent('contextmenu', { bubbles: true, cancelable: true, clientX, clientY }),
      )
    }, pressTime)
  }

  function handleTouchEnd(event: TouchEvent) {
    cancel()
    // a press that follows would close the menu
    if (isOpened.current && event.cancelable) event.preventDefault()
  }

  return {
    onTouchStart: handleTouchStart,
    onTouchMove: cancel,
    onTouchEnd: handleTouchEnd,
    onTouchCancel: cancel,
    onContextMenuCapture: cancel,
  }
}
