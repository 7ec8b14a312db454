// @vitest-environment jsdom
import { act } from '@testing-library/react'
import { useStore } from 'jotai'
import { afterEach, expect, test, vi } from 'vitest'
import { ReadCacheProvider } from '@/core/actions/ReadCacheProvider'
import * as request from '@/core/api/request'
import { useServerShiftRates } from '@/domain/rates/shift/serverShiftRates'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { ServerShiftRatesProvider } from './ServerShiftRatesProvider'

// Checks how ServerShiftRatesProvider asks for prices and hands them on, with a spied apiPost and
// fake timers in place of server and clock. Prices renders nothing: it copies the store and the
// current rates into module variables, where the tests read them after letting time pass inside
// act. An answer is queued for each request that a test expects.
afterEach(() => vi.useRealTimers())

let store: ReturnType<typeof useStore>
let rates: ReturnType<typeof useServerShiftRates>

function Prices() {
  store = useStore()
  rates = useServerShiftRates()
  return null
}

test('all shifts of a page are priced in one request, and anew once a shift has changed', async () => {
  vi.useFakeTimers()
  const answerWith = (withVat: number) => ({ raw: [{ shiftId: 7, clientRate: { withVat } }] }) as never
  const post = vi.spyOn(request, 'apiPost').mockResolvedValueOnce(answerWith(30))
  const { wrapper: Store, atoms } = createTestStore({ shifts: [] })
  renderInTheme(
    <ReadCacheProvider>
      <Store>
        <ServerShiftRatesProvider shifts={[{ id: 7 }, { id: 3 }]} workers={[{ id: 12 }]}>
          <Prices />
        </ServerShiftRatesProvider>
      </Store>
    </ReadCacheProvider>,
  )
  // The async variant also lets promises settle between timers, so the mocked answer has arrived
  // by the next line.
  await act(() => vi.advanceTimersByTimeAsync(10_000))
  expect(post).toHaveBeenCalledExactlyOnceWith('/actions/calculate_shift_rates', {
    data: { shift_ids: [7, 3], worker_ids: [12] },
    deserialize: false,
  })
  expect(rates?.data).toMatchObject([{ clientRate: { withVat: 30 } }])

  post.mockResolvedValueOnce(answerWith(45))
  // A new map in place of the shifts is enough of a change to have the same ids priced again, and
  // the answer of 45 has to replace the 30.
  act(() => store.set(atoms.shifts!, new Map()))
  await act(() => vi.advanceTimersByTimeAsync(10_000))
  expect(post).toHaveBeenCalledTimes(2)
  expect(rates?.data).toMatchObject([{ clientRate: { withVat: 45 } }])
})

test('who books sees a price that the agency has seen to meanwhile', async () => {
  vi.useFakeTimers()
  const answerWith = (row: object) => ({ raw: [{ shiftId: 7, ...row }] }) as never
  // The spy of the first test may still be in place, and without the reset its calls would add to
  // the two counted at the end. The first answer has the state Error, so with retriesFailed a
  // second request follows, which brings the 30.
  const post = vi
    .spyOn(request, 'apiPost')
    .mockReset()
    .mockResolvedValueOnce(answerWith({ state: 'Error' }))
    .mockResolvedValueOnce(answerWith({ clientRate: { withVat: 30 } }))
  const { wrapper: Store } = createTestStore({ shifts: [] })
  renderInTheme(
    <ReadCacheProvider>
      <Store>
        <ServerShiftRatesProvider shifts={[{ id: 7 }]} workers={[{ id: 13 }]} retriesFailed>
          <Prices />
        </ServerShiftRatesProvider>
      </Store>
    </ReadCacheProvider>,
  )
  await act(() => vi.advanceTimersByTimeAsync(60_000))
  expect(rates?.data).toMatchObject([{ clientRate: { withVat: 30 } }])
  // a price that is known isn't asked for again
  expect(post).toHaveBeenCalledTimes(2)
})
