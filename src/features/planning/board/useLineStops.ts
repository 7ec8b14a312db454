import { type FocusEvent, type KeyboardEvent, useState } from 'react'

/** The key to the line before, and to the next. */
type LineKeys = readonly [back: string, forth: string]

export const columnKeys: LineKeys = ['ArrowLeft', 'ArrowRight']
export const rowKeys: LineKeys = ['ArrowUp', 'ArrowDown']

/**
 * Of the menus of a board's columns, or rows, the Tab key reaches one, and the arrow keys go on from there. The
 * lines that are drawn are the first children of the element with these handlers.
 */
export function useLineStops(drawn: readonly number[], keys: LineKeys) {
  const [last, setLast] = useState(0)
  const findLine = ({ currentTarget, target }: FocusEvent | KeyboardEvent) =>
    [...currentTarget.children].findIndex((line) => target instanceof Node && line.contains(target))

  function handleFocus(event: FocusEvent) {
    const line = drawn[findLine(event)]
    if (line !== undefined) setLast(line)
  }

  function handleKeyDown(event: KeyboardEvent) {
    const line = findLine(event)
    const step = keys.indexOf(event.key) * 2 - 1
    // an open menu has arrow keys of its own
    if (line < 0 || !keys.includes(event.key)) return
    event.preventDefault()
    event.currentTarget.children[line + step]?.querySelector<HTMLElement>('[aria-haspopup]')?.focus()
  }

  return {
    stop: drawn.includes(last) ? last : drawn[Math.floor(drawn.length / 2)],
    handlers: { onFocus: handleFocus, onKeyDown: handleKeyDown },
  }
}
