// @vitest-environment jsdom
import { act } from '@testing-library/react'
import { getDefaultStore } from 'jotai'
import { afterEach, expect, test, vi } from 'vitest'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { useShiftEnds } from './useEndedShifts'

afterEach(() => vi.useRealTimers())

/**
 * Set on each render of `Probe`, so it holds the latest count once `act` has returned.
 */
let ends: number

function Probe() {
  ends = useShiftEnds({ id: 1 })
  return null
}

test('there is more to declare when a booked shift ends, not when one is declared', () => {
  // This is 10:00 in the time of the shifts; the steps below lead to 11:30, 12:30 and 14:30.
  vi.useFakeTimers({ now: new Date('2026-06-10T08:00:00Z') })
  const shift = (id: number, hour: string, fields = {}) => ({
    ...{ id, worker_id: 1, status: 'Booked', ends_at: `2026-06-10 ${hour}:00` },
    ...fields,
  })
  // Both end before 11:30, so the first check fails if another worker's shift or an open one is
  // counted.
  const others = [shift(4, '11:00', { worker_id: 2 }), shift(5, '11:00', { status: 'Open' })]
  const { wrapper: Store, atoms } = createTestStore({
    shifts: [shift(1, '09:00'), shift(2, '12:00'), shift(3, '14:00'), ...others],
  })
  renderInTheme(
    <Store>
      <Probe />
    </Store>,
  )
  const start = ends
  const pass = (minutes: number) => act(() => vi.advanceTimersByTime(minutes * 60_000))
  pass(90)
  expect(ends).toBe(start)
  pass(60)
  expect(ends).toBe(start + 1)
  const shifts = [shift(1, '09:00'), shift(2, '12:00', { status: 'Declared' }), shift(3, '14:00')]
  // Declaring shift 2 only shortens the list of ended ids. The count rises for new ids alone, so
  // it stays until shift 3 ends at 14:00.
  act(() => getDefaultStore().set(atoms.shifts!, new Map(shifts.map((one) => [one.id, one])) as never))
  expect(ends).toBe(start + 1)
  pass(120)
  expect(ends).toBe(start + 2)
})
