// @vitest-environment jsdom
import { expect, test } from 'vitest'
import type { ContractType } from '@/domain/records/contracts'
import { TestForm } from '@/domain/store/testForm'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { ContractPartiesSection } from './ContractPartiesSection'

// In each row undefined means that the location field must be absent. The third row lacks it
// because no client is chosen yet, the last has it as optional because the type isn't bound to a
// location.
test.each<[ContractType['parties'], isForLocation: boolean, data: object, field: string | undefined]>([
  [['Tenant', 'Worker'], true, {}, '[location_ids]'],
  [['Tenant', 'Worker'], false, { client_id: 7 }, undefined],
  [['Client', 'Worker'], true, {}, undefined],
  [['Client', 'Worker'], true, { client_id: 7 }, '[location_ids]'],
  [['Client', 'Worker'], false, { client_id: 7 }, '[location_ids][optional]'],
])('between %j, for one location: %s, with %j it asks for %s', (parties, isForLocation, data, field) => {
  const { wrapper: Store } = createTestStore({
    ...{ workers: [], clients: [{ id: 7 }], locations: [{ id: 3, client_id: 7 }] },
    ...{ roles: [], tenantSettings: [] },
  })
  // The cast allows a type with just the properties this section needs.
  const type = { id: 1, parties, settings: { is_location_specific: isForLocation } } as ContractType
  const { container } = renderInTheme(
    <Store>
      <TestForm data={data} onData={() => {}}>
        <ContractPartiesSection type={type} />
      </TestForm>
    </Store>,
  )
  // The test form writes field names into the text, so the first match tells both whether the
  // field is there and whether it is optional; without a match the result is undefined.
  expect(container.textContent?.match(/\[location_ids\](\[optional\])?/)?.[0]).toBe(field)
})
