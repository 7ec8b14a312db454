// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import type { Placement, WeekScheduleDay } from '@/domain/records/shifts'
import { SilentResizeObserver } from '@/ui/layout/testResizeObserver'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { PlacementGridItem } from './PlacementGridItem'
import { PlacementOverview } from './PlacementOverview'
import { selectPlacements } from './usePlacements'
import { ValidityPeriod } from './ValidityPeriod'
import { describeSchedule } from './WeekScheduleDisplay'

beforeEach(() => {
  // Half past ten in the evening in UTC is already 12 June where the clock is two hours ahead, and
  // the cases below count on 12 June being today. Only Date is faked, so real timers keep running.
  vi.useFakeTimers({ now: new Date('2026-06-11T22:30:00Z'), toFake: ['Date'] })
})
afterEach(() => {
  vi.useRealTimers()
})

// The third case has times behind its dates: a period of just today must then be neither yet to
// begin nor expired.
test.each([
  ['2026-06-13', null, ['[not-yet-valid]']],
  ['2026-06-12', '2026-06-12', []],
  ['2026-06-12 00:00:00', '2026-06-12 00:00:00', []],
  ['2026-01-01', '2026-06-11', ['[expired]']],
])('what holds from %s through %s has the warnings %j', (validFrom, validThrough, expected) => {
  renderInTheme(<ValidityPeriod {...{ validFrom, validThrough }} showExpiredWarning showNotYetValidWarning />)
  // The warnings are found as buttons by their label, so an empty list means that neither icon was
  // rendered.
  expect(screen.queryAllByRole('button').map((icon) => icon.getAttribute('aria-label'))).toEqual(expected)
})

test('days with the same times share a line, and free days have none', () => {
  const day = (day_of_week: number, end_time: string): WeekScheduleDay => ({
    ...{ day_of_week, end_time, start_time: '08:00' },
    ...{ minutes_breaktime: 30, number_of_workers: 1 },
  })
  const days = [1, 2, 3, 4].map((each) => day(each, '16:00'))
  // Both times are null, which is what makes a day free; it must not turn up as a line with only a
  // dash.
  const free = { ...day(6, ''), start_time: null, end_time: null }
  expect(
    describeSchedule({ same_for_all_days: false, days: [...days, day(5, '12:00'), free] }, 'nl'),
  ).toEqual(['ma, di, wo, do: 08:00 - 16:00', 'vr: 08:00 - 12:00'])
  expect(describeSchedule({ same_for_all_days: true, days }, 'nl')).toEqual(['08:00 - 16:00'])
})

/**
 * The given fields are spread last, so they win over the standard ones: a manual placement for
 * client 7, without locations or an end.
 */
const placement = (id: number, fields: Partial<Placement> = {}): Placement => ({
  ...{ id, mode: 'Manual', placement_type_id: 1, worker_id: 1, client_id: 7, role_id: 1 },
  ...{ valid_from: '2026-01-01', client_contact_user_ids: [], settings: {} },
  ...fields,
})

test.each(['Staff', 'Client'] as const)('%s: a note for the worker is not for the client', (type) => {
  const notes = { notes_for_worker: 'Vraag naar Jan', notes_for_client: 'Begint om tien uur' }
  renderForUser(
    <AuthContext value={{ user: { type } } as Authentication}>
      <PlacementGridItem placement={placement(1, notes)} />
    </AuthContext>,
    { costComponents: [] },
  )
  // This note shows for both users, which proves that the item was rendered before the other note
  // is found missing for the client.
  expect(screen.getByText('Begint om tien uur')).toBeTruthy()
  expect(screen.queryByText('Vraag naar Jan') !== null).toBe(type === 'Staff')
})

test('on a page left open over the weekend, the hours of this week have become those of last week', () => {
  // Fakes the timers as well as Date, unlike the setup above, because the test has to move them
  // forward by hand.
  vi.useFakeTimers({ now: new Date('2026-12-31T22:00:00Z') })
  vi.stubGlobal('ResizeObserver', SilentResizeObserver)
  // 29 December 2026 is a Tuesday in week 53, which runs from 28 December through 3 January.
  const shifts = [buildShift({ id: 1, status: 'Declared', date: '2026-12-29' })]
  const { container } = renderForUser(<PlacementOverview placement={placement(1, { shifts })} />, {
    ...{ placements: [], shifts: [], costComponents: [] },
  })
  expect(readText(container)).toContain('Week 53 26 (Deze week)')
  // 4 January 2027 is a Monday, so a new week has begun. Setting the clock renders nothing by
  // itself; the minute that follows lets timers fire, within act so that React handles the updates
  // before the text is read.
  vi.setSystemTime('2027-01-04T08:00:00Z')
  act(() => vi.advanceTimersByTime(60_000))
  expect(readText(container)).toContain('Week 53 26 (Vorige week)')
})

test('placements are found by whom and what they are for', () => {
  const placements = [
    placement(1),
    placement(2, { location_ids: [3] }),
    placement(3, { location_ids: [4] }),
    placement(4, { client_id: 8 }),
    placement(5, { mode: 'Automatic' }),
    placement(6, { valid_through: '2026-06-11' }),
  ]
  const find = (search: Parameters<typeof selectPlacements>[1]) =>
    selectPlacements(placements, search).map(({ id }) => id)
  // The automatic one is left out by default, but number 6 is kept although it ended yesterday, as
  // onlyActive is not set.
  expect(find({})).toEqual([1, 2, 3, 4, 6])
  // Number 1 has no locations and so counts for each location of client 7. Number 3 is elsewhere,
  // 4 has another client, 5 is automatic and 6 is over.
  expect(find({ location: { id: 3, client_id: 7 }, onlyActive: true })).toEqual([1, 2])
  expect(find({ client: { id: 7 }, includeAutomaticPlacements: true })).toEqual([1, 2, 3, 5, 6])
})
