// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { TenantContext } from '@/core/tenant/context'
import type { Tenant } from '@/core/tenant/tenant'
import { renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import { PlannerStatsGridItem } from './PlannerStatsGridItem'

// Gives the real clock back after each test, also when one fails, so that a faked date does not
// reach the next.
afterEach(() => void vi.useRealTimers())

test('a dashboard that stays open overnight tells of the new day', () => {
  // Only Date is faked; timers go on as usual. At 22:00 on 31 December the shift of 1 January is
  // still tomorrow's, with its two places.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-12-31T22:00:00+01:00') })
  const shifts = [buildShift({ id: 1, status: 'Open', date: '2027-01-01', number_of_workers: 2 })]
  const tenant = { domain: null, tenant: { id: 1, name: 'Vlot' } as Tenant, refetch: async () => {} }
  const draw = () => (
    <TenantContext value={tenant}>
      <PlannerStatsGridItem />
    </TenantContext>
  )
  const { rerender } = renderForUser(draw(), { shifts, optations: [], workers: [] })
  expect(screen.getByText('2 voor morgen')).toBeTruthy()

  // Nothing but the clock changes: the same shift must move to today on a plain redraw.
  vi.setSystemTime(new Date('2027-01-01T07:00:00+01:00'))
  rerender(draw())
  expect(screen.getByText('2 voor vandaag')).toBeTruthy()
})
