// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { screen, waitFor } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { Placement } from '@/domain/records/shifts'
import { PlacementDeclarationDatesStep } from './PlacementDeclarationDatesStep'

// Shows the marked dates as sorted text in an output element, whose role is status, so a test can
// read them without a calendar.
vi.mock('@/ui/calendar/picker/MultiDatePicker', () => ({
  MultiDatePicker: ({ dayStates }: { dayStates: object }) => (
    <output>{Object.keys(dayStates).toSorted().join()}</output>
  ),
}))

beforeEach(() => {
  // Only Date is fixed, as waitFor needs timers that run.
  vi.useFakeTimers({ now: new Date('2026-03-06T12:00:00Z'), toFake: ['Date'] })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * It starts long ago, so its period reaches back to before the shifts that the store of staff
 * holds.
 */
const placement = {
  ...{ id: 9, mode: 'Manual', worker_id: 5, client_id: 7, location_ids: [3], valid_from: '2025-01-01' },
  settings: {},
} as unknown as Placement

const recent = { id: 1, worker_id: 5, date: '2026-03-02', status: 'Declared' }
/**
 * Not in the store: it can only come from the stubbed request.
 */
const earlier = { worker_id: 5, date: '2026-01-20', status: 'Declared' }

const renderStep = (isStaff: boolean, period: Partial<Placement> = {}) =>
  renderForUser(
    <QueryClientProvider client={new QueryClient()}>
      <AuthContext value={{ isStaff, isWorker: !isStaff } as Authentication}>
        <PlacementDeclarationDatesStep
          placement={{ ...placement, ...period }}
          dates={[]}
          onSetDates={() => {}}
        />
      </AuthContext>
    </QueryClientProvider>,
    { shifts: [recent], locations: [{ id: 3, name: 'Noord', client_id: 7 }], clients: [] },
  )

test.each([
  ['staff, whose store lacks earlier shifts', true, '2026-01-20,2026-03-02'],
  ['a worker', false, '2026-03-02'],
])('the days that have hours already are marked for %s', async (_, isStaff, days) => {
  // Answers in the form of the API, with the fields of the shift under attributes.
  const read = vi.fn(async () => Response.json({ data: [{ type: 'shifts', id: '2', attributes: earlier }] }))
  vi.stubGlobal('fetch', read)
  setTenantUrlPrefix(1)
  renderStep(isStaff)
  // The earlier day comes in after the first render, so this has to wait for staff.
  await waitFor(() => expect(screen.getByRole('status').textContent).toBe(days))
  // For a worker the store is enough, and nothing is requested.
  expect(read).toHaveBeenCalledTimes(isStaff ? 1 : 0)
})

// Today is 6 March, where the first period ends as it has no end of its own. The second ended too
// long ago and the third has yet to begin, so neither has a day left.
test.each<[period: Partial<Placement>, text: string | undefined]>([
  [{ valid_from: '2026-02-10' }, '10 februari - 6 maart 2026'],
  [{ valid_through: '2025-08-01' }, undefined],
  [{ valid_from: '2026-04-01' }, undefined],
])('it says which days there are to choose from, if any: %j', (period, text) => {
  const { container } = renderStep(false, period)
  // Takes what stands between the introduction and the next full stop. Without that sentence there
  // is no match, and the result is undefined.
  expect(/in deze periode: (.*?)\. /.exec(container.textContent)?.[1]).toBe(text)
})
