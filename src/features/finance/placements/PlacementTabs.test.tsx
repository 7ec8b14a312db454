// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import type { Placement } from '@/domain/records/shifts'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { SilentResizeObserver } from '@/ui/layout/testResizeObserver'
import { PlacementOverviewTab } from './PlacementTabs'

// Each case sets the answer itself, so nothing is fetched.
vi.mock('@/shell/dataviews/useUpToDateApiQuery', () => ({ useUpToDateApiQuery: vi.fn() }))

beforeEach(() => void vi.stubGlobal('ResizeObserver', SilentResizeObserver))
afterEach(() => void vi.unstubAllGlobals())

/**
 * A Monday and a Tuesday, both in week 2 of 2026. Each counts for 7:30 in the total, so together
 * they make 15:00.
 */
const shifts = ['2026-01-05', '2026-01-06'].map((date, index) =>
  buildShift({
    ...{ id: index + 1, date, status: 'Declared' },
    ...{ starts_at: `${date} 08:00:00`, ends_at: `${date} 16:00:00` },
  }),
)
/**
 * Has the id of the first shift, so it takes that one's place when the lists are merged. Its
 * declaration says that the day was cancelled.
 */
const missed = { ...shifts[0], declarations: [{ id: 1, shift_attributes: { is_cancelled: true } }] }

// With the declaration known, only the second day is left, which makes 7:30. Without an answer
// both days count by the placement's own shifts.
test.each([
  ['declarations that are known', { records: [missed] }, '7:30'],
  ['no answer', {}, '15:00'],
])('with %s a placement counts the days that were worked', (_, answer, total) => {
  vi.mocked(useUpToDateApiQuery).mockReturnValue(answer as never)
  const placement = { id: 5, worker_id: 1, shifts, settings: {} } as unknown as Placement
  const { container } = renderForUser(<PlacementOverviewTab placement={placement} />, {
    ...{ placements: [], shifts: [], workers: [], clients: [], locations: [], users: [], roles: [] },
    ...{ placementTypes: [], costComponents: [] },
  })
  expect(readText(container)).toContain(`Week 2 26${total}`)
})
