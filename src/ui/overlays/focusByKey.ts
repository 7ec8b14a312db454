const focusEvents = ['blur', 'focusout', 'focus', 'focusin'] as const

const shown: FocusOptions & { focusVisible: boolean } = { focusVisible: true, preventScroll: true }

/**
 * Who clicks, and goes on by key, sees from then on what has the focus. Firefox only shows it when it comes by key,
 * so it comes there once more, which nobody else hears of.
 */
export function showFocusByKey(): () => void {
  const silence = (event: Event) => event.stopImmediatePropagation()

  function handleKeyDown({ key, altKey, ctrlKey, metaKey }: KeyboardEvent) {
    const { activeElement } = document
    if (key === 'Shift' || altKey || ctrlKey || metaKey) return
    // a list of the browser's own would close
    if (!(activeElement instanceof HTMLElement) || activeElement.matches(':focus-visible, select, body'))
      return
    for (const type of focusEvents) window.addEventListener(type, silence, true)
    activeElement.blur()
    activeElement.focus(shown)
    for (const type of focusEvents) window.removeEventListener(type, silence, true)
  }

  // before a control moves the focus on: where it goes then, it shows too
  document.addEventListener('keydown', handleKeyDown, true)
  return () => document.removeEventListener('keydown', handleKeyDown, true)
}
