/*
 * Runs the debouncer on a fake clock, so the moment of each run can be checked to the millisecond.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createDebouncer } from './useDebouncedCallback'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const options = { delay: 500, maxDelay: 3000 }

/** Calls every 100 ms; gives the moments of the runs with the number of the call that each ran. */
async function callSteadily(count: number) {
  const debounce = createDebouncer<number>()
  const start = Date.now()
  const runs: [at: number, call: number][] = []
  const results: Promise<number>[] = []
  for (let call = 0; call < count; call++) {
    const run = () => {
      runs.push([Date.now() - start, call])
      return call
    }
    // Not awaited here: the promise settles only once the clock has moved on, which this same loop
    // does.
    results.push(debounce(run, options))
    await vi.advanceTimersByTimeAsync(100)
  }
  await vi.advanceTimersByTimeAsync(1000)
  return { runs, results: await Promise.all(results) }
}

test('a burst gives one run, of the last call, and its result to every call', async () => {
  const { runs, results } = await callSteadily(10)
  // Call 9 comes at 900 and runs after 500 of rest.
  expect(runs).toEqual([[1400, 9]])
  expect(results).toEqual(Array(10).fill(9))
})

test('steady calls are held up no longer than the limit', async () => {
  const { runs, results } = await callSteadily(50)
  // At 3000 the limit is reached but not passed, so call 31 is the first to be forced. Call 32
  // starts a new burst at 3200, and call 49, at 4900, runs at 5400.
  expect(runs).toEqual([
    [3100, 31],
    [5400, 49],
  ])
  expect(results.slice(30, 33)).toEqual([31, 31, 49])
})

test('a failure reaches every call that waited for the run', async () => {
  const debounce = createDebouncer<number>()
  const fail = () => Promise.reject(new Error('no'))
  // Collected before the clock moves, so each rejection has a handler when it comes.
  const outcomes = Promise.allSettled([debounce(fail, options), debounce(fail, options)])
  await vi.advanceTimersByTimeAsync(500)
  expect((await outcomes).map(({ status }) => status)).toEqual(['rejected', 'rejected'])
})
