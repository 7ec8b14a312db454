/*
 * Runs the reader against a fake Worker class under fake timers, so that the time limit passes at
 * once and no real document is parsed.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { readWordFile } from './readWordFile'

const terminate = vi.fn()
beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/** Reads a document with a reader that gives this answer, or none. */
async function readWith(answer?: string) {
  class Reader {
    onmessage = (_: { data: string }) => {}
    terminate = terminate
    postMessage() {
      if (answer !== undefined) queueMicrotask(() => this.onmessage({ data: answer }))
    }
  }
  vi.stubGlobal('Worker', Reader)
  // The catch is attached before the timers run, so a rejection during them isn't reported as
  // unhandled.
  const reading = readWordFile(new Blob()).catch(() => 'unreadable')
  await vi.runAllTimersAsync()
  return reading
}

test('a document that swells while it is read, or to more than a page can draw, is given up', async () => {
  expect(await readWith('<p>Beste Anna</p>')).toBe('<p>Beste Anna</p>')
  // 200,000 closing tags: the split stops at its limit of 100,000 pieces, which counts as too
  // many.
  expect(await readWith('<p>a</p>'.repeat(200_000))).toBe('unreadable')
  expect(await readWith()).toBe('unreadable')
  expect(terminate).toHaveBeenCalledTimes(3)
})
