// @vitest-environment jsdom
import { act, cleanup, render } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { AnalyticsContext, AnalyticsTracker } from './AnalyticsTracker'

afterEach(cleanup)

test('one page view for each real change of the address', () => {
  const tracker = { trackPageView: vi.fn(), pushInstruction: vi.fn() }
  // The starting address counts as the first page view.
  const history = createMemoryHistory('/klanten')
  const selected = { tenant: { name: 'Vlot' } } as SelectedTenant
  render(
    <AnalyticsContext value={tracker}>
      <TenantContext value={selected}>
        <Router history={history}>
          <AnalyticsTracker />
        </Router>
      </TenantContext>
    </AnalyticsContext>,
  )
  act(() => history.push('/klanten?view=3#a'))
  // Pushing the same address again must add no view, which is why two calls are expected after two
  // pushes.
  act(() => history.push('/klanten?view=3#a'))
  expect(tracker.trackPageView.mock.calls).toEqual([['/klanten'], ['/klanten?view=3#a']])
  // The 1 is the tenant's slot. The name is sent as a custom variable for the visit, apart from
  // the page views.
  expect(tracker.pushInstruction).toHaveBeenCalledWith('setCustomVariable', 1, 'tenant', 'Vlot', 'visit')
})
