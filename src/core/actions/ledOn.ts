import type { RouterHistory } from '../router/history'
import type { RouterLocation } from '../router/location'

/** Where a write led to last, by the history of its page. */
const places = new WeakMap<RouterHistory, RouterLocation>()

export function leadOn(history: RouterHistory, path: string): void {
  history.push(path)
  places.set(history, history.location)
}

/** Whether it was a write that led to the current place. */
export const isLedOn = (history: RouterHistory): boolean => places.get(history) === history.location
