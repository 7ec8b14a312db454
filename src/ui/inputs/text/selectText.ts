import type { FocusEvent } from 'react'

/** What had the focus when the browser's window lost it. */
let leftElement: Element | null = null

if (typeof window !== 'undefined') {
  window.addEventListener('blur', () => {
    leftElement = document.activeElement
  })
  // the element itself hears of it in the same moment
  window.addEventListener('focus', () => {
    setTimeout(() => {
      leftElement = null
    })
  })
}

/**
 * Selects what a field holds when someone comes to it. One that has the focus back with the whole window stays
 * as it was: the next key of someone who was typing would take the place of all of it.
 */
export function selectText({ target }: FocusEvent<HTMLInputElement>): void {
  if (target !== leftElement) selectAll(target)
}

/** Selects what a field holds as it gets the focus. */
export function selectAll(field: HTMLInputElement): void {
  field.select()
  // in Safari the end of the click that gave the focus would leave only the cursor
  const keepSelection = (event: Event) => event.preventDefault()
  field.addEventListener('mouseup', keepSelection, { once: true })
  const forget = () => field.removeEventListener('mouseup', keepSelection)
  window.addEventListener('pointerdown', forget, { once: true, capture: true })
}
