import { delay } from 'es-toolkit'

/** Changes that the store doesn't hold yet, each with the name of what it changes. */
const running = new Map<Promise<unknown>, string>()

/** Milliseconds that a change waits at most for those before it. */
const patience = 10_000

/** Runs a change of what has this name, until the store holds it. */
export async function runEdit<Result>(name: string, run: () => Promise<Result>): Promise<Result> {
  const edit = run()
  running.set(edit, name)
  try {
    return await edit
  } finally {
    running.delete(edit)
  }
}

/**
 * What to wait for before the same is changed again: a form that was opened before the earlier changes were through
 * doesn't know them. Its page may have to be read again.
 */
export function findEarlierEdits(name: string, readPage: () => unknown): Promise<unknown> | undefined {
  const earlier = [...running.keys()].filter((edit) => running.get(edit) === name)
  if (!earlier.length) return undefined
  return Promise.race([Promise.allSettled(earlier).then(readPage), delay(patience)])
}
