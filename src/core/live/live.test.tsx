// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, renderHook, waitFor } from '@testing-library/react'
import { delay } from 'es-toolkit'
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '../api/url'
import type { Broadcaster, RealtimeEvents } from '../realtime/broadcaster'
import { BroadcasterContext } from '../realtime/context'
import { StoreRest } from '../store/storeValue'
import { type SelectedTenant, TenantContext } from '../tenant/context'
import { useLiveCollection } from './useLiveCollection'
import { useLiveModel } from './useLiveModel'

type Update = RealtimeEvents['BroadcastableModelUpdated']

/**
 * The latest listener of each channel, so that a test can play the platform by the channel's name.
 */
const listeners = new Map<string, (update: Update) => void>()
const broadcaster: Broadcaster = {
  listen: ({ channel, onEvent }) => {
    listeners.set(channel, onEvent as (update: Update) => void)
    // Leaving has to remove the entry: the first test reads from the keys which channels are still
    // listened to.
    return () => listeners.delete(channel)
  },
  disconnect: () => {},
}
/**
 * Within act, so that the new state is rendered before the test looks. On a channel without a
 * listener nothing happens.
 */
const tell = (channel: string, update: Update) => act(() => listeners.get(channel)?.(update))

setTenantUrlPrefix(7)
const reads = new QueryClient()
const wrapper = ({ children }: { children: ReactNode }) => (
  <QueryClientProvider client={reads}>
    <TenantContext value={{ tenant: { id: 7 } } as SelectedTenant}>
      <BroadcasterContext value={broadcaster}>{children}</BroadcasterContext>
    </TenantContext>
  </QueryClientProvider>
)

test('a live record takes over what changes, and makes place for another record', () => {
  const first = { id: 1, status: 'Queued', title: 'Een' }
  const { result, rerender } = renderHook((record) => useLiveModel(record, 'Payout'), {
    initialProps: first,
    wrapper,
  })
  tell('models.7.Payout.1', { changes: { status: 'Completed' } })
  expect(result.current).toEqual({ ...first, status: 'Completed' })
  rerender({ id: 2, status: 'Queued', title: 'Twee' })
  expect(result.current.title).toBe('Twee')
  // The channel of the first record has been left, so late news of it can't end up in the second.
  expect([...listeners.keys()]).toEqual(['models.7.Payout.2'])
})

test('a live record of which nobody tells is looked up while it shows until it is ready, and once more', async () => {
  // Before the hook renders, or its first pause would run on the real clock.
  vi.useFakeTimers()
  let status = 'Queued'
  let answerTime = 0
  // Status and answerTime are looked up during the call, so the test can change them between
  // reads. The status is even read after the delay.
  const read = vi.fn(async () => {
    await delay(answerTime)
    return Response.json({ data: { id: 1, type: 'payouts', attributes: { status } } })
  })
  vi.stubGlobal('fetch', read)
  // One object for all renders, because useLiveModel starts over whenever it gets another one.
  const record = { id: 1, status }
  // The wrapper reads this when it renders, hence the rerender after each change.
  let isResting = false
  const { result, rerender } = renderHook(
    () => useLiveModel(record, 'Payout', '/resources/payouts/1', (payout) => payout.status !== 'Completed'),
    {
      wrapper: ({ children }) =>
        wrapper({ children: <StoreRest isResting={isResting}>{children}</StoreRest> }),
    },
  )
  const wait = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000))
  // The first read comes after 5 seconds and still finds "Queued", so another is planned 6 seconds
  // later.
  await wait(5.1)
  expect(result.current.status).toBe('Queued')
  isResting = true
  rerender()
  await wait(60)
  // Resting has cleared that timer: a minute goes by without a second read.
  expect(read).toHaveBeenCalledTimes(1)
  isResting = false
  rerender()
  answerTime = 20_000
  // Pausing starts again at 5 seconds, so the second read begins then and is answered at 25. At 24
  // it is still underway, and no other has begun beside it.
  await wait(24)
  expect(read).toHaveBeenCalledTimes(2)
  status = 'Completed'
  await wait(2)
  expect(result.current.status).toBe('Completed')
  await wait(60)
  // "Completed" ends the underway state, but the read before it had begun while underway. That
  // leaves one more due after 5 seconds, and then none for the rest of the minute.
  expect(read).toHaveBeenCalledTimes(3)
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('a live list follows its records until it is read again', async () => {
  let status = 'Queued'
  vi.stubGlobal('fetch', async () =>
    Response.json({ data: [1, 2].map((id) => ({ id, type: 'worker_invoices', attributes: { status } })) }),
  )
  const { result } = renderHook(() => useLiveCollection<{ id: number; status: string }>('WorkerInvoice'), {
    wrapper,
  })
  const statuses = () => result.current.records.map((record) => record.status)
  expect(statuses()).toEqual([])
  await waitFor(() => expect(statuses()).toEqual(['Queued', 'Queued']))
  await tell('models.7.WorkerInvoice', { model_id: 2, changes: { status: 'Sent' } })
  // Record 3 isn't in the list and must not be added by an update.
  await tell('models.7.WorkerInvoice', { model_id: 3, changes: { status: 'Sent' } })
  expect(statuses()).toEqual(['Queued', 'Sent'])
  await act(() => result.current.refetch())
  // The answer equals the first one, yet has to undo "Sent". That works because the hook turns
  // structural sharing off and so gets a new array.
  await waitFor(() => expect(statuses()).toEqual(['Queued', 'Queued']))
  status = 'Paid'
  await act(() => result.current.refetch())
  await waitFor(() => expect(statuses()).toEqual(['Paid', 'Paid']))
  // told while the answer, which is older, is on its way
  let answer = () => {}
  // Holds the answer back until the test calls answer.
  const isAnswered = new Promise<void>((resolve) => {
    answer = resolve
  })
  // The earlier stub, kept because the new one would otherwise call itself.
  const { fetch } = globalThis
  vi.stubGlobal('fetch', async () => isAnswered.then(() => fetch('/')))
  const reading = result.current.refetch()
  // The listener keeps an update for later only once it has been rendered with isFetching true.
  await waitFor(() => expect(result.current.isFetching).toBe(true))
  await tell('models.7.WorkerInvoice', { model_id: 1, changes: { status: 'Archived' } })
  answer()
  await act(() => reading)
  await waitFor(() => expect(result.current.isFetching).toBe(false))
  // The answer says "Paid" for both, and the update told meanwhile is applied over it for record
  // 1.
  expect(statuses()).toEqual(['Archived', 'Paid'])
  vi.unstubAllGlobals()
})
