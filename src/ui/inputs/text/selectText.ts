import type { FocusEvent } from 'react'

/** What had the focus when the browser's window lost it. */
let leftElement: Element | null = null

/** Whether the Tab key is moving the focus right now. */
let isTabbing = false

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
  const handleKey = ({ key }: KeyboardEvent) => {
    if (key !== 'Tab') return
    isTabbing = true
    setTimeout(() => {
      isTabbing = false
    })
  }
  window.addEventListener('keydown', handleKey, { capture: true })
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
  // Safari doesn't scroll to a field that has selected its text by then
  if (isTabbing) scrollIfNeeded(field)
  // in Safari the end of the click that gave the focus would leave only the cursor
  const keepSelection = (event: Event) => event.preventDefault()
  field.addEventListener('mouseup', keepSelection, { once: true })
  const forget = () => field.removeEventListener('mouseup', keepSelection)
  window.addEventListener('pointerdown', forget, { once: true, capture: true })
}

/** As browsers do for what gets the focus; Firefox lacks the function, and doesn't need it. */
function scrollIfNeeded(field: HTMLInputElement & { scrollIntoViewIfNeeded?: () => void }): void {
  field.scrollIntoViewIfNeeded?.()
}
