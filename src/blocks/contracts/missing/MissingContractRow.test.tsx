// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import type { ContractFormData } from '@/domain/contracts/creation'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { ContractType } from '@/domain/records/contracts'
import { ActionQueue } from '@/ui/actions/queue/ActionQueue'
import { MissingContractRow } from './MissingContractRow'

/**
 * Has no location or role of its own; the cases below add them.
 */
const proposal: ContractFormData = {
  ...{ contract_type_id: 6, client_id: 7, worker_id: 5 },
  ...{ valid_from: '2026-03-01', contract_attributes: {} },
}
/**
 * Empty settings make this a type for any work: what shows the fields can then be nothing but the
 * limits in the proposal.
 */
const type = { id: 6, parties: ['Client', 'Worker'], settings: {} } as unknown as ContractType

// The limits are filled in by the proposal, so they have to be visible to whoever makes the
// contract. Without limits both fields stay out of the way.
test.each<[limits: Pick<ContractFormData, 'location_ids' | 'role_ids'>, isShown: boolean]>([
  [{}, false],
  [{ location_ids: [3], role_ids: [2] }, true],
])('a contract for any work is limited to %o in sight only', (limits, isShown) => {
  // The row registers itself in a queue and reads its state from there, so it can't be rendered
  // without one.
  renderForUser(
    <ActionQueue>
      <MissingContractRow
        queueKey="1"
        proposal={{ ...proposal, ...limits }}
        contractType={type}
        isCovered={false}
        onMake={() => {}}
      />
    </ActionQueue>,
    {
      ...{ clients: [], clientContacts: [], signingMethods: [], tenantSettings: [] },
      ...{ locations: [{ id: 3 }], roles: [{ id: 2 }] },
    },
  )
  // The query gives null instead of throwing when a field is absent, which lets one line check
  // both cases.
  for (const field of [/Locatie/, /Rol/]) {
    expect(Boolean(screen.queryByRole('combobox', { name: field }))).toBe(isShown)
  }
})
