import { createEvent, fireEvent } from '@testing-library/react'

const fireAt = (time: number, element: Element, event: Event) =>
  fireEvent(element, Object.defineProperty(event, 'timeStamp', { value: time }))

/** For tests: a click at a moment of one's own, in milliseconds, however slow the machine is. */
export const clickAt = (time: number, element: Element, detail = 1): boolean =>
  fireAt(time, element, createEvent.click(element, { detail }))

/** The same for a key that goes down. Gives whether it counts. */
export const pressKeyAt = (time: number, element: Element, key: string): boolean =>
  fireAt(time, element, createEvent.keyDown(element, { key }))
