// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { PlacementType } from '@/domain/records/shifts'
import { PlacementTypeForm } from './PlacementTypeForm'

// The stubbed fetch and the tenant prefix outlive a test, so both are put back before a next one
// can meet them.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * The 32 hours are the value to follow: they have to come out of the form unchanged.
 */
const type: PlacementType = {
  ...{ id: 3, title: 'Uitzenden', labor_relation: 'Salaried', sort_order: 1, shift_filter: { q: [] } },
  ...{ allow_automatic_placement: true, allow_manual_placement: true },
  default_placement_settings: { max_hours_per_week: 32 },
}

test('a type without manual placements keeps what they would start with', async () => {
  const sent: PlacementType[] = []
  // Keeps the body of each request and answers with an empty object, so that saving goes through
  // without a server.
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    return new Response('{}')
  })
  setTenantUrlPrefix(1)
  renderForUser(<PlacementTypeForm placementType={type} />, {
    ...{ attributeConfigurations: [], contractTypes: [], costComponents: [], documentTypes: [] },
    ...{ shiftTypes: [], tenantSettings: [] },
  })
  expect(screen.getByText('[section.default-settings]')).toBeTruthy()
  await userEvent.click(screen.getByRole('switch', { name: '[manual.allow]' }))
  // The inputs of the settings are gone before the form is submitted, so the 32 hours below can
  // only come from the form's data.
  expect(screen.queryByText('[section.default-settings]')).toBeNull()
  await userEvent.click(screen.getByRole('button', { name: '[submit]' }))
  expect(sent[0]).toMatchObject({
    allow_manual_placement: false,
    default_placement_settings: { max_hours_per_week: 32 },
  })
})
