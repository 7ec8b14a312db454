import { createEvent, fireEvent } from '@testing-library/react'

/** For tests: a click at a moment of one's own, in milliseconds, however slow the machine is. */
export function clickAt(time: number, element: Element, detail = 1): void {
  const click = createEvent.click(element, { detail })
  fireEvent(element, Object.defineProperty(click, 'timeStamp', { value: time }))
}
