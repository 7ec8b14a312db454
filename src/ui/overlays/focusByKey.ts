const focusEvents = ['blur', 'focusout', 'focus', 'focusin'] as const

const shown: FocusOptions & { focusVisible: boolean } = { focusVisible: true, preventScroll: true }

/**
 * A list of the browser's own would close. Where people type, the focus shows anyway, and in Safari it is in a part of
 * a date or time, the hours or the minutes: it would go back to the first part at each digit.
 */
const unmoved = ':focus-visible, select, body, textarea, input:not([type=checkbox], [type=radio])'

/**
 * Who clicks, and goes on by key, sees from then on what has the focus. Firefox and Safari only show it when it comes
 * by key, so it comes there once more, which nobody else hears of.
 */
export function showFocusByKey(): () => void {
  const listening = new AbortController()
  const early = { capture: true, signal: listening.signal }
  const silence = (event: Event) => event.stopImmediatePropagation()
  let isByKey = false

  function show() {
    const { activeElement } = document
    if (!(activeElement instanceof HTMLElement) || activeElement.matches(unmoved)) return
    for (const type of focusEvents) window.addEventListener(type, silence, true)
    activeElement.blur()
    activeElement.focus(shown)
    for (const type of focusEvents) window.removeEventListener(type, silence, true)
  }

  function handleKeyDown({ key, altKey, ctrlKey, metaKey }: KeyboardEvent) {
    if (key === 'Shift' || altKey || ctrlKey || metaKey) return
    isByKey = true
    // before a control moves the focus on: where it goes then, Firefox shows it too
    show()
  }

  document.addEventListener('keydown', handleKeyDown, early)
  document.addEventListener('pointerdown', () => (isByKey = false), early)
  // Safari doesn't, as long as the last press on a control was a click
  document.addEventListener('focusin', () => isByKey && show(), early)
  return () => listening.abort()
}
