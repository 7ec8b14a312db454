/** In pixels: a hand is never quite still. */
const stillness = 4

/**
 * Gives a click to the button that was pressed, also when it is gone from under the pointer. Leaving a field
 * may show a line about it, which moves all that follows: the press on "Save" would do nothing.
 */
export function keepMovedPresses(): () => void {
  let press: { control: Element; x: number; y: number } | undefined

  function handleMouseDown({ target, clientX, clientY }: MouseEvent) {
    const control = target instanceof Element && target.closest('button, a, label')
    press = control ? { control, x: clientX, y: clientY } : undefined
  }

  function handleClick(event: MouseEvent) {
    const begun = press
    press = undefined
    if (!begun?.control.isConnected || begun.control.contains(event.target as Node)) return
    // someone who takes the pointer away has changed their mind
    if (Math.hypot(event.clientX - begun.x, event.clientY - begun.y) > stillness) return
    event.preventDefault()
    event.stopImmediatePropagation()
    begun.control.dispatchEvent(new MouseEvent('click', event))
  }

  window.addEventListener('mousedown', handleMouseDown, true)
  window.addEventListener('click', handleClick, true)
  return () => {
    window.removeEventListener('mousedown', handleMouseDown, true)
    window.removeEventListener('click', handleClick, true)
  }
}
