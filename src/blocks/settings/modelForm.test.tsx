// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import type { PlatformRecord } from '@/core/store/record'
import { renderForUser } from '@/domain/display/testSurroundings'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { modelRegistry } from './modelRegistry'
import { useModelForm } from './useModelForm'

// The stubbed fetch and the tenant prefix are both global and would leak into the next test.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

interface Address extends PlatformRecord {
  city: string
}

function AddressForm({ record }: { record?: Address }) {
  const form = useModelForm<Address>({
    model: modelRegistry.Address,
    record,
    defaultValues: { city: 'Utrecht' },
    resourceOptions: { redirectTo: null },
  })
  return (
    <Form form={form}>
      <FormActions />
    </Form>
  )
}

// Without a record the default city goes out by POST. With one, its own "Zeist" wins over the
// default "Utrecht", and the id stands in both the path and the body.
test.each<[record: Address | undefined, request: string, body: object]>([
  [undefined, 'POST /resources/addresses', { city: 'Utrecht' }],
  [{ id: 4, city: 'Zeist' }, 'PUT /resources/addresses/4', { id: 4, city: 'Zeist' }],
])('the record %j is saved by %s', async (record, request, body) => {
  const sent: unknown[] = []
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    // Adds two entries per request, the method with its path and then the parsed body. The
    // lookahead drops all that comes before "/resources", so the tenant prefix plays no part in
    // the comparison.
    sent.push(`${init.method} ${url.replace(/^.*(?=\/resources)/, '')}`, JSON.parse(String(init.body)))
    return new Response('{}')
  })
  setTenantUrlPrefix(1)
  renderForUser(<AddressForm record={record} />)
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: '[submit]' })))
  expect(sent).toEqual([request, body])
})

test('the API has English plurals', () => {
  const { Role, ShiftBatch, SalaryHouse, AttributeConfiguration } = modelRegistry
  // "ShiftBatch" ends in "ch" and gets "es", while "SalaryHouse" ends in "e" and gets just an "s".
  expect([Role, ShiftBatch, SalaryHouse, AttributeConfiguration].map(({ resource }) => resource)).toEqual([
    ...['roles', 'shift_batches', 'salary_houses', 'attribute_configurations'],
  ])
})
