// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { buildShift } from '@/domain/rates/fixtures'
import { createTestStore } from '@/domain/store/testStore'
import { useShiftsToFill } from './useShiftsToFill'

afterEach(() => void vi.useRealTimers())

test('a call that waits over the weekend leaves out the shifts that are over by then', () => {
  vi.useFakeTimers({ now: new Date('2027-01-08T15:30:00Z') })
  const on = (id: number, date: string) =>
    buildShift({ id, date, starts_at: `${date} 17:00:00`, ends_at: `${date} 23:00:00`, status: 'Open' })
  const { wrapper } = createTestStore({
    shifts: [on(1, '2027-01-12'), on(2, '2027-01-08'), on(3, '2027-01-12')],
  })
  // Shift 3 is open and in the store, but its id isn't in the list, so it has to stay out.
  const { result } = renderHook(() => useShiftsToFill('1+2'), { wrapper })
  // Sorted by start, not by the order of the ids: the 8th comes before the 12th.
  expect(result.current.map(({ id }) => id)).toEqual([2, 1])
  act(() => {
    vi.setSystemTime(new Date('2027-01-11T07:30:00Z'))
    // Setting the system time fires no timers; only this minute that passes lets the hook notice
    // that it is Monday.
    vi.advanceTimersByTime(60_000)
  })
  expect(result.current.map(({ id }) => id)).toEqual([1])
})
