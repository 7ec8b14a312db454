// @vitest-environment jsdom
import { QueryClient, QueryClientProvider, useQuery } from '@tanstack/react-query'
import { act, render, waitFor } from '@testing-library/react'
import { createStore, Provider } from 'jotai'
import { expect, test, vi } from 'vitest'
import { SyncContext, type SyncContextValue } from '@/core/store/context'
import { platformAbsenceAtom } from '../guards/platformAbsence'
import { CatchUp } from './CatchUp'

const read = vi.fn(async () => 'A note')
const Notes = () => useQuery({ queryKey: ['notes'], queryFn: read }).data

const readOnce = vi.fn(async () => 'Hours to declare')
const Hours = () =>
  useQuery({ queryKey: ['hours'], queryFn: readOnce, refetchOnReconnect: false, retry: false }).data

const failOnce = vi.fn(async () => 'Invoices').mockRejectedValueOnce(new Error('Offline'))
const Invoices = () =>
  useQuery({ queryKey: ['invoices'], queryFn: failOnce, refetchOnReconnect: false, retry: false }).data

test('when the platform is back, the store and what was read on the screen come anew, but for what is read once', async () => {
  const sync = vi.fn()
  const store = createStore()
  const cache = new QueryClient()
  render(
    <Provider store={store}>
      <QueryClientProvider client={cache}>
        <SyncContext value={{ sync } as unknown as SyncContextValue}>
          <CatchUp />
          <Notes />
          <Hours />
          <Invoices />
        </SyncContext>
      </QueryClientProvider>
    </Provider>,
  )
  await waitFor(() => expect(read).toHaveBeenCalledOnce())
  act(() => store.set(platformAbsenceAtom, 'unreachable'))
  expect(sync).not.toHaveBeenCalled()
  act(() => store.set(platformAbsenceAtom, null))
  expect(sync).toHaveBeenCalledOnce()
  await waitFor(() => expect(read).toHaveBeenCalledTimes(2))
  expect(readOnce).toHaveBeenCalledOnce()
  // it hadn't been read yet
  expect(failOnce).toHaveBeenCalledTimes(2)

  // what was asked for once more, in vain, is still old
  readOnce.mockRejectedValueOnce(new Error('Offline'))
  await act(() => cache.refetchQueries({ queryKey: ['hours'] }))
  act(() => store.set(platformAbsenceAtom, 'unreachable'))
  act(() => store.set(platformAbsenceAtom, null))
  await waitFor(() => expect(readOnce).toHaveBeenCalledTimes(3))
})
