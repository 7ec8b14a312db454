const focusEvents = ['blur', 'focusout', 'focus', 'focusin'] as const

const shown: FocusOptions & { focusVisible: boolean } = { focusVisible: true, preventScroll: true }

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
    // a list of the browser's own would close
    if (!(activeElement instanceof HTMLElement) || activeElement.matches(':focus-visible, select, body'))
      return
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
