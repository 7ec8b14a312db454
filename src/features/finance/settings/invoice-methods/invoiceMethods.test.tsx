// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { renderForUser } from '@/domain/display/testSurroundings'
import { InvoiceAdapter } from '@/domain/enums/adapters'
import type { InvoiceMethod } from '@/domain/records/paymentMethods'
import { InvoiceMethodForm } from './InvoiceMethodForm'

// The stubbed fetch and the tenant prefix are shared by the tests in this file and would otherwise
// last into the next one.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

const sender = {
  ...{ name: 'Vlot', address: 'Biltstraat 101', iban: 'NL91ABNA0417164300' },
  ...{ vat_registration_number: 'NL001234567B01', chamber_of_commerce_number: '12345678' },
}

test('a method gets the usual settings that it lacks, and keeps its own', async () => {
  const sent: InvoiceMethod[] = []
  // Keeps the parsed body of each request and answers with an empty object, so that the test can
  // look at what was sent.
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    return new Response('{}')
  })
  setTenantUrlPrefix(1)
  const method = {
    ...{ id: 3, title: 'Facturen', adapter: 'Dovrania', sort_order: 1 },
    private_adapter_settings: { due_after_days: 14, tenant_sender_information: sender },
  } satisfies InvoiceMethod
  renderForUser(<InvoiceMethodForm invoiceMethod={method} />, {
    ...{ attributeConfigurations: [], documentTypes: [], tenantSettings: [] },
  })
  // The async act waits for what the click sets in motion, so the request has been recorded before
  // it is checked.
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: '[submit]' })))
  // The 14 days come after the defaults and win over a default of the same name. The match is
  // partial: the sender may be in the settings too.
  expect(sent[0]?.private_adapter_settings).toMatchObject({
    ...InvoiceAdapter.enum.Dovrania.defaultPrivateSettings,
    due_after_days: 14,
  })
})

test('a method of an adapter that the app doesn’t know can be opened', () => {
  // The cast gets a name past the type checker that the enumeration doesn't have.
  const method = { id: 3, title: 'Facturen', adapter: 'Later' as InvoiceAdapter, sort_order: 1 }
  renderForUser(<InvoiceMethodForm invoiceMethod={method} />, {
    ...{ attributeConfigurations: [], documentTypes: [], tenantSettings: [] },
  })
  // Finding the button is enough: a lookup that failed on the unknown adapter would have stopped
  // the whole form from rendering.
  expect(screen.getByRole('button', { name: '[submit]' })).toBeTruthy()
})

test('the percentages of a spreadsheet are called as their switch', () => {
  const method = {
    ...{ id: 3, title: 'Facturen', adapter: 'Spreadsheet', sort_order: 1 },
    private_adapter_settings: { fixed_percentage_columns: [12.5] },
  } satisfies InvoiceMethod
  renderForUser(<InvoiceMethodForm invoiceMethod={method} />, {
    ...{ attributeConfigurations: [], documentTypes: [], tenantSettings: [] },
  })
  // The role query throws when no text box has this name, or more than one, so it checks the label
  // as well as the field.
  expect(screen.getByRole('textbox', { name: 'Vaste kolommen voor toeslagpercentages' })).toBeTruthy()
})
