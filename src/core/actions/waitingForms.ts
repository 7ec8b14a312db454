import { delay } from 'es-toolkit'
import type { RouterHistory } from '../router/history'

/** Forms that were submitted and aren't sent yet, by the history of their page. */
const waits = new WeakMap<RouterHistory, Set<Promise<unknown>>>()

/** How long a page or window stays at most for them, in milliseconds. */
const patience = 3000

/** Keeps the page at hand until a form on it has waited for this, and is sent. */
export async function holdPageFor(history: RouterHistory, wait: Promise<unknown>): Promise<void> {
  const waiting = waits.get(history) ?? new Set()
  // by then it is on its way
  const sending = wait.then(() => delay(0))
  waits.set(history, waiting.add(sending))
  await Promise.allSettled([sending])
  waiting.delete(sending)
}

export const hasWaitingForms = (history: RouterHistory): boolean => Boolean(waits.get(history)?.size)

/** Waits for the forms of a page that is to go. One may wait for its fields first, and then for what others have changed. */
export async function waitForForms(history: RouterHistory): Promise<void> {
  const areSent = async () => {
    while (hasWaitingForms(history)) await Promise.allSettled(waits.get(history) ?? [])
  }
  await Promise.race([areSent(), delay(patience)])
}

/** Windows that were closed and stay for a form, by the history of their page. */
const closings = new WeakMap<RouterHistory, Promise<void>>()

/** Waits for the forms of a window that its user has closed. */
export async function waitToClose(history: RouterHistory): Promise<void> {
  const closing = waitForForms(history)
  closings.set(history, closing)
  await closing
  if (closings.get(history) === closing) closings.delete(history)
}

/** Whether a form that was submitted may stand in a window that its user takes for closed. */
export const isWindowClosing = (history: RouterHistory): boolean => closings.has(history)
