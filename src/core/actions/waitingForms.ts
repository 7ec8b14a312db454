import type { RouterHistory } from '../router/history'

/** Forms that were submitted and aren't sent yet, by the history of their page. */
const waits = new WeakMap<RouterHistory, Set<Promise<unknown>>>()

/** Keeps the page at hand until a form on it, which still follows what others have changed, is sent. */
export async function holdPageFor(history: RouterHistory, wait: Promise<unknown>): Promise<void> {
  const waiting = waits.get(history) ?? new Set()
  waits.set(history, waiting.add(wait))
  await wait
  waiting.delete(wait)
}

export const listWaitingForms = (history: RouterHistory): Promise<unknown>[] => [
  ...(waits.get(history) ?? []),
]
