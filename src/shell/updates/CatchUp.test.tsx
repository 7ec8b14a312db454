// @vitest-environment jsdom
import { QueryClient, QueryClientProvider, useQuery } from '@tanstack/react-query'
import { act, render } from '@testing-library/react'
import { atom, createStore, Provider } from 'jotai'
import type { ReactNode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { SyncContext, type SyncContextValue } from '@/core/store/context'
import { platformAbsenceAtom } from '../guards/platformAbsence'
import { CatchUp } from './CatchUp'

/**
 * An ordinary query: it is read again at each return of the platform.
 */
const read = vi.fn(async () => 'A note')
const Notes = () => useQuery({ queryKey: ['notes'], queryFn: read }).data

/**
 * With refetchOnReconnect off, this stands for data that is to be read once, and without retries
 * each call of the mock is one attempt.
 */
const readOnce = vi.fn(async () => 'Hours to declare')
const Hours = () =>
  useQuery({ queryKey: ['hours'], queryFn: readOnce, refetchOnReconnect: false, retry: false }).data

/**
 * Fails on the first call and succeeds after that, so at the platform's return there is no data
 * yet.
 */
const failOnce = vi.fn(async () => 'Invoices').mockRejectedValueOnce(new Error('Offline'))
const Invoices = () =>
  useQuery({ queryKey: ['invoices'], queryFn: failOnce, refetchOnReconnect: false, retry: false }).data

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * Moves the fake clock in steps of seconds, and lets promises and React's updates settle before
 * the test goes on.
 */
const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(1000 * seconds))

/**
 * Gives back the store, through which the tests make the platform disappear and return, and the
 * query cache. The records can add to the sync context, which otherwise holds only sync.
 */
function show(sync: () => void, screens: ReactNode, records: Partial<SyncContextValue> = {}) {
  const store = createStore()
  const cache = new QueryClient()
  render(
    <Provider store={store}>
      <QueryClientProvider client={cache}>
        <SyncContext value={{ sync, ...records } as unknown as SyncContextValue}>
          <CatchUp />
          {screens}
        </SyncContext>
      </QueryClientProvider>
    </Provider>,
  )
  return { store, cache }
}

test('when the platform is back, the store and what was read on the screen come anew, but for what is read once', async () => {
  const sync = vi.fn()
  const { store, cache } = show(
    sync,
    <>
      <Notes />
      <Hours />
      <Invoices />
    </>,
  )
  // Time for the first reads to finish, Invoices with an error.
  await pass(1)
  expect(read).toHaveBeenCalledOnce()
  act(() => store.set(platformAbsenceAtom, 'unreachable'))
  // Without an isOutdatedAtom in the context, the absence alone doesn't sync; the return does.
  expect(sync).not.toHaveBeenCalled()
  act(() => store.set(platformAbsenceAtom, null))
  expect(sync).toHaveBeenCalledOnce()
  await pass(1)
  expect(read).toHaveBeenCalledTimes(2)
  // Hours already has its data, so it stays at the one call from the start.
  expect(readOnce).toHaveBeenCalledOnce()
  // it hadn't been read yet
  expect(failOnce).toHaveBeenCalledTimes(2)

  // what was asked for once more, in vain, is still old
  readOnce.mockRejectedValueOnce(new Error('Offline'))
  // The second call of readOnce, and it fails. The old data remains but the query is in error, so
  // the return of the platform leads to a third call.
  await act(() => cache.refetchQueries({ queryKey: ['hours'] }))
  act(() => store.set(platformAbsenceAtom, 'unreachable'))
  act(() => store.set(platformAbsenceAtom, null))
  await pass(5)
  expect(readOnce).toHaveBeenCalledTimes(3)
})

test('a request that fails each time, while others are answered, is repeated less and less', async () => {
  // Each sync brings on the next loss: the platform seems gone after 10 milliseconds and back
  // after 500. The store is declared further down, but is read only once a sync runs.
  const sync = vi.fn(() => {
    setTimeout(() => store.set(platformAbsenceAtom, 'unreachable'), 10)
    setTimeout(() => store.set(platformAbsenceAtom, null), 500)
  })
  const { store } = show(sync, null)
  act(() => store.set(platformAbsenceAtom, 'unreachable'))
  act(() => store.set(platformAbsenceAtom, null))
  // Small steps, so that React handles each change of the atom apart; one long step could merge a
  // loss with its return.
  for (let second = 0; second < 58; second += 0.25) await pass(0.25)
  // A sync at each return would come about every half second, over a hundred times in 58 seconds.
  // Five shows that the waits grow.
  expect(sync).toHaveBeenCalledTimes(5)

  // later losses are made up for at once again
  sync.mockImplementation(() => {})
  // Ten quiet minutes, after which the wait has to be back at nothing. The calls made meanwhile
  // are cleared, so the count below is of the new loss alone.
  await pass(600)
  sync.mockClear()
  act(() => store.set(platformAbsenceAtom, 'unreachable'))
  act(() => store.set(platformAbsenceAtom, null))
  expect(sync).toHaveBeenCalledOnce()
})

test('a device that loses its connection time and again catches up at each return', async () => {
  const sync = vi.fn()
  const { store } = show(sync, null)
  // Here the device itself reports that it is offline, unlike in the test before, where only
  // requests failed.
  const online = vi.spyOn(navigator, 'onLine', 'get')
  // Five losses within 20 seconds, each with 2 seconds away and 2 seconds back, must give five
  // syncs: no growing wait applies.
  for (let loss = 0; loss < 5; loss++) {
    online.mockReturnValue(false)
    act(() => store.set(platformAbsenceAtom, 'unreachable'))
    await pass(2)
    online.mockReturnValue(true)
    act(() => store.set(platformAbsenceAtom, null))
    await pass(2)
  }
  online.mockRestore()
  expect(sync).toHaveBeenCalledTimes(5)
})

// With isOutdatedAtom in the context, the sync comes at the start of the absence and not only at
// its end.
test('an absence is a reason to sync, for forms to know that the records may be old', () => {
  const isOutdatedAtom = atom(false)
  const sync = vi.fn()
  const { store } = show(sync, null, { isOutdatedAtom })
  act(() => store.set(platformAbsenceAtom, 'unreachable'))
  expect(sync).toHaveBeenCalledOnce()

  // once it has failed, it tries again by itself
  act(() => store.set(isOutdatedAtom, true))
  act(() => store.set(platformAbsenceAtom, null))
  // Forgets the calls up to here, the return just above included, so that only the new absence is
  // judged.
  sync.mockClear()
  act(() => store.set(platformAbsenceAtom, 'unreachable'))
  expect(sync).not.toHaveBeenCalled()
})
