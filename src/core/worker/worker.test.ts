// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react'
import { StrictMode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { callWebWorkerFunction, startWorkerBridge, workerBridge } from './bridge'
import { useWebWorkerFunction } from './useWebWorkerFunction'

interface Request {
  key: string
  functionName: string
  params: unknown
}

/** A worker whose answers the test gives. */
class FakeWorker {
  /**
   * Holds what was posted, in order, so that a test can answer by index and in any order it likes.
   */
  requests: Request[] = []
  onmessage?: (event: { data: unknown }) => void
  onerror?: (event: { message?: string }) => void
  terminate = vi.fn()
  postMessage(request: Request) {
    // Copies as a real worker's postMessage does, so params that hold a function throw here and
    // later changes to them don't show.
    this.requests.push(structuredClone(request))
  }
  answer(index: number, answer: object) {
    // The key of the request comes first in the spread, so an answer that brings its own key
    // overrides it; the test with the stray answer needs that.
    this.onmessage?.({ data: { key: this.requests[index]?.key, ...answer } })
  }
}

// the names of the real functions belong to the domain
const call = callWebWorkerFunction as unknown as (name: string, params: unknown) => Promise<unknown>
const useFunction = useWebWorkerFunction as unknown as (
  name: string,
  params: unknown,
  autoRefresh?: boolean,
) => { result: unknown; isWaiting: boolean; hasFailed: boolean; refresh: () => Promise<void> }

let workers: FakeWorker[]
const latest = () => workers.at(-1) as FakeWorker
const logError = vi.spyOn(console, 'error')

beforeEach(() => {
  workers = []
  // The spy lasts for the whole file: the reset drops the calls of the test before, and the empty
  // return value keeps expected errors out of the output.
  logError.mockReset().mockReturnValue()
  // Starting makes a worker at once, so `workers` must be empty before this and `latest()` works
  // from the first line of a test. The bridge keeps the factory and calls it again after a worker
  // has died.
  startWorkerBridge(() => {
    workers.push(new FakeWorker())
    return latest() as unknown as Worker
  })
})

afterEach(() => {
  // The map of pending calls is shared by all tests, so each test has to settle what it calls.
  expect(workerBridge.pendingCalls.size).toBe(0)
})

test('each answer reaches its own call', async () => {
  const first = call('add', [1, 2])
  const second = call('add', [3, 4])
  expect(latest().requests).toMatchObject([{ functionName: 'add', params: [1, 2] }, { params: [3, 4] }])
  // Answered in reverse: only the key can bring 7 to the second call and 3 to the first.
  latest().answer(1, { type: 'Success', functionName: 'add', result: 7 })
  latest().answer(0, { type: 'Success', functionName: 'add', result: 3 })
  expect(await Promise.all([first, second])).toEqual([3, 7])
})

test('a failure rejects with its code, else with what came of it', async () => {
  const coded = call('rate', {})
  const plain = call('rate', {})
  latest().answer(0, { type: 'Error', error: { code: 'WorkerRate:NoSalaryBaseComponent', options: {} } })
  // Without a code the bridge falls back to the error object itself, here an empty one.
  latest().answer(1, { type: 'Error', error: {} })
  await expect(coded).rejects.toBe('WorkerRate:NoSalaryBaseComponent')
  await expect(plain).rejects.toEqual({})
  // The copy throws inside the promise, which turns it into a rejection. The call isn't stored yet
  // at that point, so no answer is needed.
  await expect(call('rate', { run: () => 1 })).rejects.toThrow(/could not be cloned/)
})

test('an answer that fits no call changes nothing', async () => {
  const pending = call('add', [])
  const stray = { key: 'unknown', type: 'Success', result: 1 }
  latest().answer(0, stray)
  expect(logError).toHaveBeenCalledExactlyOnceWith('Received message for unknown call', stray)
  // The type is checked before the call is removed, so the call still waits and the next answer
  // can settle it.
  expect(() => latest().answer(0, { type: 'Progress' })).toThrow('Unexpected result from web worker')
  latest().answer(0, { type: 'Success', result: 2 })
  expect(await pending).toBe(2)
})

test('a worker that dies fails its calls, and the next call gets a new one', async () => {
  const lost = [call('add', []), call('add', [])]
  latest().onerror?.({ message: 'out of memory' })
  for (const pending of lost) await expect(pending).rejects.toThrow('out of memory')
  expect(logError).toHaveBeenCalledWith('[WebWorkerFunctions] Error: out of memory')
  expect(latest().terminate).toHaveBeenCalled()

  const next = call('add', [])
  // The new worker is made while the call is being posted, so there is nothing to await before
  // this check.
  expect(workers).toHaveLength(2)
  latest().answer(0, { type: 'Success', result: 5 })
  expect(await next).toBe(5)
})

/**
 * The async `act` waits for the promise of the call and the state updates that follow from it.
 */
const answer = (index: number, content: object) => act(async () => latest().answer(index, content))

test('a screen follows its params and keeps the last good result', async () => {
  const { result, rerender } = renderHook(({ params }) => useFunction('search', params), {
    initialProps: { params: { text: 'a' } },
    wrapper: StrictMode,
  })
  const params = { text: 'b' }
  rerender({ params })
  rerender({ params })
  // Strict mode runs the first effect twice, yet 'a' is asked once because the hook remembers the
  // last params by identity. Rendering twice with the same object likewise asks for 'b' once.
  expect(latest().requests.map((request) => request.params)).toEqual([{ text: 'a' }, { text: 'b' }])
  expect(result.current).toMatchObject({ result: undefined, isWaiting: true })

  await answer(0, { type: 'Success', result: 'A' })
  // An older answer is shown, but the hook goes on waiting because the count of calls has moved on
  // to the second.
  expect(result.current).toMatchObject({ result: 'A', isWaiting: true })
  await answer(1, { type: 'Success', result: 'B' })
  expect(result.current).toMatchObject({ result: 'B', isWaiting: false })

  rerender({ params: { text: 'c' } })
  await answer(2, { type: 'Error', error: { code: 'Search:Failed' } })
  expect(result.current).toMatchObject({ result: 'B', isWaiting: false })
  expect(logError).toHaveBeenCalledWith('Search:Failed')
  expect(result.current.hasFailed).toBe(true)
  // `void` hides the promise from `act`, which would otherwise wait for an answer that is only
  // given on the next line.
  act(() => void result.current.refresh())
  await answer(3, { type: 'Success', result: 'C' })
  expect(result.current).toMatchObject({ result: 'C', hasFailed: false })
})

test('without automatic refresh only the first params run by themselves', async () => {
  const { result, rerender } = renderHook(({ params }) => useFunction('search', params, false), {
    initialProps: { params: 1 },
  })
  await answer(0, { type: 'Success', result: 'first' })
  rerender({ params: 2 })
  expect(latest().requests).toHaveLength(1)
  let isDone = false
  act(
    () =>
      void result.current.refresh().then(() => {
        isDone = true
      }),
  )
  // The new params weren't asked for by themselves, but `refresh` already carries them.
  expect(latest().requests[1]?.params).toBe(2)
  expect(isDone).toBe(false)
  await answer(1, { type: 'Success', result: 'second' })
  expect(isDone).toBe(true)
  expect(result.current.result).toBe('second')
})
