// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { Shift, ShiftAlert } from '@/domain/records/shifts'
import { ShiftAlertDetails } from './ShiftAlertDetails'

// Prints just the ids, joined by commas, so the test can read from the text which shifts reached
// the list and in what order.
vi.mock('@/blocks/shifts/summaries/SimpleShiftList', () => ({
  SimpleShiftList: ({ shifts }: { shifts: readonly Shift[] }) => (
    <output>{shifts.map(({ id }) => id).join()}</output>
  ),
}))
// Renders nothing, not even its children, so the table of recipients stays out of this test.
vi.mock('@/shell/dataviews/DataProvider', () => ({ DataProvider: () => null }))

// Both are global to the module: a stubbed fetch or a tenant prefix left behind would leak into a
// later test.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

test('an urgent call of long ago shows its shifts and who responded, which the store lacks', async () => {
  const answers: Record<string, unknown[]> = {
    shifts: ['1', '2'].map((id) => ({ type: 'shifts', id })),
    optations: [
      {
        type: 'optations',
        id: '7',
        attributes: { shift_id: 1, worker_id: 3, created_at: '2026-10-01 11:00:00' },
      },
    ],
  }
  // Picks the answer by the word after /resources/. The alert itself is asked for as shift_alerts,
  // which has no entry, so it gets an empty list and the component goes on with the recipients of
  // its prop.
  vi.stubGlobal('fetch', async (url: string) =>
    Response.json({ data: answers[/\/resources\/(\w+)/.exec(url)?.[1] ?? ''] ?? [] }),
  )
  setTenantUrlPrefix(1)
  const alert = {
    ...{ id: 5, shift_ids: [1, 2], message: {}, created_at: '2026-10-01 09:00:00' },
    recipients: [3, 4].map((worker_id) => ({ id: worker_id, worker_id })),
  }
  // The store holds shift 2 but not shift 1, so the alert counts as incomplete there and both
  // shifts and responses are asked of the server.
  renderForUser(
    <QueryClientProvider client={new QueryClient()}>
      <ShiftAlertDetails alert={alert as unknown as ShiftAlert} />
    </QueryClientProvider>,
    { shifts: [{ id: 2 }], workers: [], optations: [], shiftAlerts: [], shiftAlertRecipients: [] },
  )
  expect(await screen.findByText('1,2')).toBeDefined()
  // Worker 3 responded to shift 1 at 11:00, after the call of 09:00, and is one of two recipients:
  // 1 of 2 is 50%.
  expect(await screen.findByText(/^1 \(50/)).toBeDefined()
})
