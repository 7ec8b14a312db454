// @vitest-environment jsdom
import { act } from '@testing-library/react'
import { delay } from 'es-toolkit'
import { useStore } from 'jotai'
import type { ReactNode } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { ReadCacheProvider } from '@/core/actions/ReadCacheProvider'
import { useKeepRecordsWhile } from '@/core/actions/vanishingRecords'
import { httpClient } from '@/core/api/client'
import { setTenantUrlPrefix } from '@/core/api/url'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { useUpToDateApiQuery } from './useUpToDateApiQuery'

// The tests share one http client and one document, so the spies and the fake clock have to go
// before the next test begins.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * Each render of the page puts its latest values here, so that a test can act on the hooks from
 * outside. After an unmount they still hold those of the last render.
 */
let store: ReturnType<typeof useStore>
let query: ReturnType<typeof useUpToDateApiQuery<{ id: number }>>
let runAction: ReturnType<typeof useKeepRecordsWhile>

interface PageProps {
  page?: number
  staleTime?: number
  moment?: number
  isEdited?: boolean
}

function Page({ page, ...options }: PageProps) {
  store = useStore()
  runAction = useKeepRecordsWhile()
  query = useUpToDateApiQuery('/resources/shifts', { page }, ['shifts'], options)
  return null
}

// The request counts add up over all steps. The first answer does for 60 seconds, so the change at
// 100 seconds is read at once, while those at 101 and 151 wait until about 160 and share one read.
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
  // A new map is another value for the atom even though it is as empty as the one before, and that
  // is what counts as a change.
  const change = () => store.set(atoms.shifts!, new Map())
  function refetchInVain() {
    send.mockRejectedValueOnce(new Error('Gone'))
    // The rejection holds for one request: the refetch is the sixth and fails, the read that
    // follows by itself is the seventh and succeeds. The rest of the 200 seconds shows that no
    // eighth comes.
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
  // without a connection only what the user asks for is a reason to tell so
  const isTold = send.mock.calls.map(([{ isToldBySender }]) => !isToldBySender)
  // True stands for the first read and for the refetch; the five reads that the hook began by
  // itself are false.
  expect(isTold).toEqual([true, false, false, false, false, true, false])
})

// Times of answers run backwards here, so neither the hook's freshness nor its check for a newer
// answer may rest on which time is later.
test('a device whose clock is set back keeps what it shows, and still reads anew what an earlier visit left', async () => {
  vi.useFakeTimers({ now: new Date('2026-03-03T12:00:00Z') })
  setTenantUrlPrefix(3)
  const answer = { status: 200, headers: new Headers(), data: { data: [{ id: 1 }] } }
  const send = vi.spyOn(httpClient, 'send').mockResolvedValue(answer)
  const { wrapper: Store, atoms } = createTestStore({ shifts: [] })
  const show = (page: ReactNode) => (
    <ReadCacheProvider>
      <Store>{page}</Store>
    </ReadCacheProvider>
  )
  const { rerender } = renderInTheme(show(<Page />))
  const wait = (seconds = 5) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000))
  const change = () => act(() => store.set(atoms.shifts!, new Map()))
  await wait()
  change()
  await wait(1)
  // The second answer now bears a time ten minutes ahead of the clock. The change after it must
  // still be read, as the third request, once the rest of three seconds is over.
  vi.setSystemTime(new Date('2026-03-03T11:50:00Z'))
  change()
  await wait()
  expect([send.mock.calls.length, query.isFresh]).toEqual([3, true])

  // The cache provider stays while the page goes, so the next page finds the answer of the earlier
  // visit: it has records to show but isn't fresh until the fourth request is answered.
  rerender(show(null))
  vi.setSystemTime(new Date('2026-03-03T11:40:00Z'))
  rerender(show(<Page />))
  expect(query.isFresh).toBe(false)
  await wait()
  expect([send.mock.calls.length, query.isFresh]).toEqual([4, true])

  // Page 2 is the fifth request. It also takes the place of page 1 as the fresh key, so the return
  // to page 1 needs the sixth.
  rerender(show(<Page page={2} />))
  await wait()
  vi.setSystemTime(new Date('2026-03-03T11:30:00Z'))
  rerender(show(<Page />))
  await wait()
  expect([send.mock.calls.length, query.isFresh]).toEqual([6, true])
})

test('a late answer does not take the place of what was read after it was asked for', async () => {
  vi.useFakeTimers()
  setTenantUrlPrefix(3)
  const answerWith = (id: number) => ({ status: 200, headers: new Headers(), data: { data: [{ id }] } })
  // Keeps the promise's resolver, so that the test decides when the second answer arrives.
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
  // The clock has to move between the answers: the late one is dropped because the time of the
  // cached answer is no longer the one noted when its read began.
  const rest = () => act(() => vi.advanceTimersByTimeAsync(100))
  await rest()
  send.mockReturnValueOnce(late).mockResolvedValue(answerWith(3))
  act(() => store.set(atoms.shifts!, new Map()))
  await rest()
  // The read after the change calls the query function directly, not through the cache, so this
  // refetch sends a request of its own while the other still waits.
  await act(() => query.refetch())
  await rest()
  expect(query.records).toEqual([{ id: 3 }])
  answerLate()
  await rest()
  expect(query.records).toEqual([{ id: 3 }])
})

test('of work that the store of staff lacks nobody tells: it is read again on return, each minute while it shows, and more often in a form or while it is being made', async () => {
  vi.useFakeTimers({ now: new Date('2026-03-20T12:00:00Z') })
  setTenantUrlPrefix(3)
  const isHidden = vi.spyOn(document, 'hidden', 'get')
  const send = vi.spyOn(httpClient, 'send')
  // True hides the page and false brings it back. The event is needed because the hook looks at
  // the document again when it is told of a change.
  const show = (hidden: boolean) => {
    isHidden.mockReturnValue(hidden)
    document.dispatchEvent(new Event('visibilitychange'))
  }
  // The first day that the store of staff holds lies between these two: the 19th counts as older
  // work, the 20th doesn't.
  const old = { date: '2026-02-19' }
  const recent = { date: '2026-02-20' }
  // requests within 65 seconds, and once the page was away for a minute
  const cases: [isStaff: boolean, attributes: object, isEdited: boolean, shown: number, returned: number][] =
    [
      [true, recent, true, 1, 1],
      [true, old, false, 2, 3],
      [true, old, true, 7, 8],
      [true, { shift: { $model: 'Shift', ...old } }, false, 2, 3],
      [false, old, true, 1, 1],
      [false, { status: 'Processing' }, true, 8, 8],
      [false, { file_status: 'Queued' }, true, 8, 8],
      [false, { status: 'Failed', file_status: 'Failed' }, false, 1, 1],
    ]
  // Older work is read at 0 and 60 seconds, which makes 2, or in a form at 0, 10 and so on up to
  // 60, which makes 7. Coming back adds one read where the store doesn't hold all that shows.
  for (const [isStaff, attributes, isEdited, shown, returned] of cases) {
    // Clears the calls of the case before, so that each case counts from zero.
    send.mockClear()
    send.mockResolvedValue({
      status: 200,
      headers: new Headers(),
      data: { data: [{ id: 1, attributes }] },
    })
    const { wrapper: Store } = createTestStore({ shifts: [] })
    const { unmount } = renderInTheme(
      <ReadCacheProvider>
        <Store>
          <AuthContext value={{ isStaff } as Authentication}>
            <Page isEdited={isEdited} />
          </AuthContext>
        </Store>
      </ReadCacheProvider>,
    )
    const label = JSON.stringify([isStaff, attributes, isEdited])
    await act(() => vi.advanceTimersByTimeAsync(65_000))
    expect(send.mock.calls.length, label).toBe(shown)
    // The action isn't awaited, as it ends only when the fake clock moves on. While it runs a form
    // doesn't read, so the count stays.
    act(() => void runAction(() => delay(30_000)))
    await act(() => vi.advanceTimersByTimeAsync(30_000))
    expect(send.mock.calls.length, `${label}, while the form itself saves`).toBe(shown)
    act(() => show(true))
    await act(() => vi.advanceTimersByTimeAsync(60_000))
    act(() => show(false))
    await act(() => vi.advanceTimersByTimeAsync(100))
    expect(send.mock.calls.length, `${label}, back on screen`).toBe(returned)
    unmount()
  }
})

// The read begins at about 10 seconds and is answered at 13, while the save runs from 10.1 to
// 16.1. Its answer lacks record 1 and is dropped, since a save began after the read.
test('a read on its way when the form saves does not take from the form what it saves', async () => {
  vi.useFakeTimers({ now: new Date('2026-03-20T12:00:00Z') })
  setTenantUrlPrefix(3)
  const answer = (...ids: number[]) => ({
    status: 200,
    headers: new Headers(),
    data: { data: ids.map((id) => ({ id, attributes: { date: '2026-02-01' } })) },
  })
  const send = vi.spyOn(httpClient, 'send').mockResolvedValue(answer(1, 2))
  const { wrapper: Store } = createTestStore({ shifts: [] })
  renderInTheme(
    <ReadCacheProvider>
      <Store>
        <AuthContext value={{ isStaff: true } as Authentication}>
          <Page isEdited />
        </AuthContext>
      </Store>
    </ReadCacheProvider>,
  )
  const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds))
  const listIds = () => query.records?.map(({ id }) => id)
  await pass(100)
  // From here on an answer takes three seconds, which leaves room for the save to begin while the
  // read is on its way.
  send.mockImplementation(() => delay(3000).then(() => answer(2)))
  await pass(10_000)
  expect(send).toHaveBeenCalledTimes(2)
  act(() => void runAction(() => delay(6000)))
  await pass(5000)
  expect(listIds()).toEqual([1, 2])
  await pass(2000)
  // After the save the form waits ten seconds for its next look and three more for the answer,
  // which fits into these fifteen. That read began after the save, so its list is taken over.
  await pass(15_000)
  expect(listIds()).toEqual([2])
})
