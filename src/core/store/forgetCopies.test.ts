// @vitest-environment jsdom
import { afterEach, expect, test, vi } from 'vitest'
import { forgetOtherCopies } from './forgetCopies'
import { writeDraft } from './formDraft'

/**
 * The keys in the database; `localStorage` is the one from jsdom.
 */
const saved = new Set<string>()
const entries = {
  // Compares the bounds as strings, which is how the range from a name up to that name with a very
  // high character takes in what begins with it.
  delete({ lower, upper }: Pick<IDBKeyRange, 'lower' | 'upper'>) {
    for (const key of saved) if (key >= lower && key <= upper) saved.delete(key)
  },
  transaction: { commit() {} },
}
vi.mock('idb-keyval', () => ({
  keys: async () => [...saved],
  createStore: () => async (_mode: string, change: (store: typeof entries) => unknown) => change(entries),
  promisifyRequest: async () => {},
}))

const copyOf = (userId: number) => `app:sync:7:${userId}:1`

/**
 * Leaves two traces of a copy, one in the database and one in `localStorage`, so a user whose copy
 * is kept counts for 2 below.
 */
function save(userId: number) {
  saved.add(`${copyOf(userId)}:pieces:roles:0`)
  localStorage.setItem(`${copyOf(userId)}:pieces:at`, '"t1"')
}

const stubDatabaseRanges = () =>
  vi.stubGlobal('IDBKeyRange', { bound: (lower: string, upper: string) => ({ lower, upper }) })

afterEach(() => {
  saved.clear()
  localStorage.clear()
  vi.unstubAllGlobals()
})

test('what others left goes at once, and again once a window that still wrote it lets go', async () => {
  let letGo = () => {}
  const hangingWindow = new Promise<void>((resolve) => {
    letGo = resolve
  })
  // The lock is granted only once the hanging window lets go, so what disappears before that was
  // removed without waiting.
  const request = (_name: string, callback: () => unknown) => hangingWindow.then(callback)
  stubDatabaseRanges()
  vi.stubGlobal('navigator', { locks: { request, query: async () => ({ held: [{ name: copyOf(1) }] }) } })
  save(1)
  save(2)
  const forgetting = forgetOtherCopies(7, 2)
  const left = () => [...saved, ...Object.keys(localStorage)].filter((key) => key.startsWith(copyOf(1)))
  await vi.waitFor(() => expect(left()).toEqual([]))

  // The hanging window writes its copy once more. Only the removal that waits for the lock can
  // still clear this.
  save(1)
  letGo()
  await forgetting
  expect(left()).toEqual([])
  expect(saved.size + localStorage.length).toBe(2)
})

test('who signs in again at once keeps their new copy', async () => {
  let queue = Promise.resolve<unknown>(undefined)
  // Runs the callbacks one after another in the order they were asked for, as an exclusive lock
  // does.
  const request = (_name: string, callback: () => unknown) => {
    queue = queue.then(callback)
    return queue
  }
  stubDatabaseRanges()
  vi.stubGlobal('navigator', { locks: { request, query: async () => ({ held: [] }) } })
  save(1)
  // The new sign-in asks for the lock during the first, immediate removal. The removal that waits
  // was queued before that, so it runs first and the new copy survives; asked for in the other
  // order, it would delete that copy.
  vi.spyOn(entries.transaction, 'commit').mockImplementationOnce(() => void request('', () => save(1)))
  await forgetOtherCopies(7)
  await queue
  expect(saved.size).toBe(1)
})

test('who comes back after their sign-in has ended finds what they filled in, not their records', async () => {
  stubDatabaseRanges()
  const draftKey = `${copyOf(1)}:draft`
  save(1)
  writeDraft(draftKey, { name: 'Mila' })
  await forgetOtherCopies(7, 2, { leaverId: 3 })
  expect([...saved, ...Object.keys(localStorage)]).toEqual([draftKey])
  // Now the leaver is user 1, so their draft no longer counts as something to keep.
  await forgetOtherCopies(7, undefined, { leaverId: 1 })
  expect(localStorage.length).toBe(0)
})
