// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { Worker } from '@/domain/records/people'
import { WorkerInfo } from './WorkerInfo'

/**
 * Self-employed, as the row on self-billing stands in the company group, which others don't have.
 */
const worker = { id: 5, is_self_employed: true, self_billing_is_enabled: false } as Worker

// The worker's own setting is off in both rows. It counts only where a payout method allows opting
// out: with `allow_opt_out` false the label reads "Ja" in spite of it.
test.each([
  [true, 'SelfbillingNee'],
  [false, 'SelfbillingJa'],
])('who opted out is billed for where nobody can: opting out %s, %s', (allow_opt_out, text) => {
  const payoutMethods = [
    { id: 1, adapter: 'SelfBilling', payout_fees: [], public_adapter_settings: { allow_opt_out } },
  ]
  const { container } = renderForUser(<WorkerInfo worker={worker} />, {
    ...{ payoutMethods, roles: [], attributeConfigurations: [], tenantSettings: [] },
  })
  // Label and value follow each other without a space in the text, hence "SelfbillingNee".
  expect(container.textContent).toContain(text)
})

// The 0 checks that a falsy value isn't taken for a missing one: only null and undefined leave a
// field out.
test.each([
  ['number', 1234.5, '1234,5'],
  ['date', '1998-06-01', '1 juni 1998'],
  ['boolean', 0, 'Nee'],
])('an own field of type %s reads %s as %s', (type, value, text) => {
  const attribute = { type, name: 'custom_field', label: { nl: 'Eigen veld' } }
  const { container } = renderForUser(<WorkerInfo worker={{ ...worker, custom_field: value }} />, {
    ...{ payoutMethods: [], roles: [], tenantSettings: [] },
    attributeConfigurations: [{ id: 1, model: 'Worker', model_attributes: [attribute] }],
  })
  expect(container.textContent).toContain(`Eigen veld${text}`)
})

// The worker shown is number 5. A client whose relationship is only "Introduced" sees the field
// once a placement is of worker 5, not of worker 6; with "Stale" the placement doesn't matter, and
// staff see it regardless. The active relationship belongs to worker 6 and must not count for
// worker 5.
test.each([
  ['Client', 'Introduced', 6, false],
  ['Client', 'Introduced', 5, true],
  ['Client', 'Stale', 6, true],
  ['Staff', 'Introduced', 6, true],
] as const)(
  'a field for who knows the worker, for %s with a relationship that is %s and a placement of worker %d',
  (type, status, worker_id, isShown) => {
    const attribute = { type: 'text', name: 'custom_field', policyClient: 'ReadOnlyWithRelationship' }
    const { container } = renderForUser(
      <WorkerInfo worker={{ ...worker, custom_field: 'BIG 123' }} />,
      {
        relationships: [
          { id: 1, worker_id: 5, status },
          { id: 2, worker_id: 6, status: 'Active' },
        ],
        ...{ payoutMethods: [], roles: [], tenantSettings: [], placements: [{ id: 1, worker_id }] },
        attributeConfigurations: [{ id: 1, model: 'Worker', model_attributes: [attribute] }],
      },
      { type },
    )
    expect(container.textContent?.includes('BIG 123')).toBe(isShown)
  },
)
