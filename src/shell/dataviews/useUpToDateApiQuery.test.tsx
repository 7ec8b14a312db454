// @vitest-environment jsdom
import { act } from '@testing-library/react'
import { useStore } from 'jotai'
import type { ReactNode } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { ReadCacheProvider } from '@/core/actions/ReadCacheProvider'
import { httpClient } from '@/core/api/client'
import { setTenantUrlPrefix } from '@/core/api/url'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { useUpToDateApiQuery } from './useUpToDateApiQuery'

afterEach(() => vi.useRealTimers())

let store: ReturnType<typeof useStore>
let query: ReturnType<typeof useUpToDateApiQuery<{ id: number }>>

function Page({ staleTime, moment }: { staleTime?: number; moment?: number }) {
  store = useStore()
  query = useUpToDateApiQuery('/resources/shifts', {}, ['shifts'], { staleTime, moment })
  return null
}

test('an answer that does for a while is read again after it, if something changed; a new day or time may change it too', async () => {
  vi.useFakeTimers({ now: new Date('2026-03-03T12:00:00Z') })
  setTenantUrlPrefix(3)
  const answer = { status: 200, headers: new Headers(), data: { data: [] } }
  const send = vi.spyOn(httpClient, 'send').mockResolvedValue(answer)
  const { wrapper: Store, atoms } = createTestStore({ shifts: [] })
  const show = (page: ReactNode) => (
    <ReadCacheProvider>
      <Store>{page}</Store>
    </ReadCacheProvider>
  )
  const { rerender } = renderInTheme(show(<Page staleTime={60_000} moment={1} />))
  const change = () => store.set(atoms.shifts!, new Map())
  function refetchInVain() {
    send.mockRejectedValueOnce(new Error('Gone'))
    void query.refetch()
  }
  const steps: [step: () => void, seconds: number, requests: number][] = [
    [() => {}, 100, 1],
    [change, 1, 2],
    [change, 50, 2],
    [change, 10, 3],
    [() => {}, 200, 3],
    [() => rerender(show(<Page moment={1} />)), 5, 3],
    [() => rerender(show(<Page moment={2} />)), 5, 4],
    [() => vi.setSystemTime(new Date('2026-03-04T12:00:00Z')), 65, 5],
    // a read that follows a write fails: it is tried again, and once it succeeds that was all
    [refetchInVain, 200, 7],
  ]
  for (const [index, [step, seconds, requests]] of steps.entries()) {
    act(step)
    await act(() => vi.advanceTimersByTimeAsync(seconds * 1000))
    expect(send.mock.calls.length, `after step ${index + 1}`).toBe(requests)
  }
})

test('a late answer does not take the place of what was read after it was asked for', async () => {
  vi.useFakeTimers()
  setTenantUrlPrefix(3)
  const answerWith = (id: number) => ({ status: 200, headers: new Headers(), data: { data: [{ id }] } })
  let answerLate = () => {}
  const late = new Promise<ReturnType<typeof answerWith>>((resolve) => {
    answerLate = () => resolve(answerWith(2))
  })
  const send = vi.spyOn(httpClient, 'send').mockResolvedValueOnce(answerWith(1))
  const { wrapper: Store, atoms } = createTestStore({ shifts: [] })
  renderInTheme(
    <ReadCacheProvider>
      <Store>
        <Page />
      </Store>
    </ReadCacheProvider>,
  )
  const rest = () => act(() => vi.advanceTimersByTimeAsync(100))
  await rest()
  send.mockReturnValueOnce(late).mockResolvedValue(answerWith(3))
  act(() => store.set(atoms.shifts!, new Map()))
  await rest()
  await act(() => query.refetch())
  await rest()
  expect(query.records).toEqual([{ id: 3 }])
  answerLate()
  await rest()
  expect(query.records).toEqual([{ id: 3 }])
})
