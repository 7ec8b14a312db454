// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { screen, waitFor, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import type { ReactNode } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import type { Fee } from '@/domain/records/finance'
import { createTestStore } from '@/domain/store/testStore'
import { DataContextProvider } from '@/shell/dataviews/DataContextProvider'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { FeeForm, type FeeFormProps } from './FeeForm'
import { FeesList } from './FeesList'

/**
 * The amount fits the other numbers: 2 times 0.1255 is 0.251, rounded to 0.25. The VAT rate
 * differs from the High that a new fee starts with, so a test can tell that editing keeps it.
 */
const clientFee = {
  ...{ id: 1, payable_by_type: 'App\\Models\\Client', payable_by_id: 7, category: 'Other' },
  ...{ invoice_method_id: 4, title: 'Werving', quantity: 2, amount_per_unit: 0.1255, amount: 0.25 },
  ...{ vat_rate: 'Low', location_id: 31, created_at: '2026-03-04 10:00:00' },
} satisfies Partial<Fee> as Fee

/**
 * Requests in the order they were made, emptied before each test.
 */
let sent: [method: string | undefined, path: string, body: unknown][]

beforeEach(() => {
  sent = []
  // Notes each request in place of sending it and answers with an empty object. The replace cuts
  // off what comes before /resources, so the expected paths don't depend on the prefix for the
  // tenant.
  vi.stubGlobal('fetch', async (url: string, { method, body }: RequestInit) => {
    sent.push([method, new URL(url, 'http://api').pathname.replace(/^.*(?=\/resources)/, ''), body])
    return Response.json({})
  })
  setTenantUrlPrefix(1)
})

/**
 * Renders within a tenant and a store filled with the records that the selects offer. Locations
 * with an id below 40 belong to client 7, so 31 and 32 are his and 41 is of client 8. There is
 * exactly one invoice method, which a new fee therefore has from the start.
 */
function show(content: ReactNode) {
  const { wrapper: Store } = createTestStore(
    {
      clients: [7, 8].map((id) => ({ id, name: `Klant ${id}` })),
      locations: [31, 32, 41].map((id) => ({ id, name: `Locatie ${id}`, client_id: id < 40 ? 7 : 8 })),
      workers: [{ id: 5, role_ids: [], labor_relations: [], user: { first_name: 'Wim', last_name: 'Bos' } }],
      invoiceMethods: [{ id: 4, title: 'Facturen', adapter: 'Dovrania' }],
      ...{ roles: [], clientContacts: [], tenantSettings: [], users: [] },
    },
    { id: 1, type: 'Staff' },
  )
  renderInTheme(
    <TenantContext value={{ tenant: { id: 1 } } as SelectedTenant}>
      <Store>{content}</Store>
    </TenantContext>,
  )
}

/**
 * What both new fees are expected to send beside their payer. The test itself enters the title and
 * the category; the VAT rate and the method come from the starting data.
 */
const newFee = { vat_rate: 'High', invoice_method_id: 4, title: 'Kleding', category: 'Other' }

// The last case expects an amount of 52.5, being 3 times 17.5, in place of the 0.25 that the fee
// came with. Its payer, location and VAT rate must come through untouched.
test.each<[string, FeeFormProps, expected: [string, string, object]]>([
  [
    'of a worker',
    { worker: { id: 5 } },
    ['POST', '/resources/fees', { ...newFee, payable_by_type: 'App\\Models\\Worker', payable_by_id: 5 }],
  ],
  [
    'of a client',
    { client: { id: 7 } },
    ['POST', '/resources/fees', { ...newFee, payable_by_type: 'App\\Models\\Client', payable_by_id: 7 }],
  ],
  [
    'that there is',
    { fee: clientFee },
    ['PUT', '/resources/fees/1', { vat_rate: 'Low', location_id: 31, payable_by_id: 7, amount: 52.5 }],
  ],
])('a fee %s is saved with its payer and price', async (_name, props, [method, path, body]) => {
  const user = userEvent.setup()
  show(<FeeForm {...props} />)
  // Clears first, since the quantity already holds 1 or 2 and typing would add to it.
  const type = async (label: string, text: string) => {
    const input = screen.getByLabelText(label)
    await user.clear(input)
    await user.type(input, text)
  }
  // A new fee has a quantity of 1 but no price, so its amount is still a dash. The fee that exists
  // already has a category and a price, and skips this.
  if (!props.fee) {
    expect(screen.getByText('€ -')).toBeTruthy()
    await user.click(screen.getByRole('combobox', { name: /category/ }))
    await user.click(screen.getAllByRole('option').at(-1)!)
  }
  await type('[title]', 'Kleding')
  await type('[quantity]', '3')
  // Typed with a decimal comma, and expected in the request as the number 17.5.
  await type('[amount_per_unit]', '17,5')
  expect(screen.getByText('€ 52,50')).toBeTruthy()
  await user.click(screen.getByRole('button', { name: '[submit]' }))
  await waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.slice(0, 2)).toEqual([method, path])
  // A partial match, so fields that the case doesn't name may be sent too.
  expect(JSON.parse(String(sent[0]?.[2]))).toMatchObject({ ...body, quantity: 3, amount_per_unit: 17.5 })
})

test('a location is one of the client that pays, and goes with it', async () => {
  const user = userEvent.setup()
  show(<FeeForm fee={clientFee} />)
  await user.click(screen.getByRole('combobox', { name: /location_id/ }))
  // Location 41 is in the store as well, but belongs to client 8 and must not be offered while
  // client 7 pays.
  expect(screen.getAllByRole('option').map((option) => option.textContent)).toEqual([
    expect.stringContaining('Locatie 31'),
    expect.stringContaining('Locatie 32'),
  ])
  // Closes the options first. Otherwise an open list could still contain Locatie 31, and the last
  // check would no longer be about the chosen value alone.
  await user.keyboard('{Escape}')
  await user.click(screen.getByRole('combobox', { name: /payable_by_id/ }))
  await user.click(screen.getByRole('option', { name: 'Klant 8' }))
  expect(screen.queryByText(/Locatie 31/)).toBeNull()
})

// No worker is given, just that workers pay, so the select has to offer workers although the payer
// is still open.
test('where workers pay, a new fee is for one of them', async () => {
  show(<FeeForm isForWorker />)
  await userEvent.click(screen.getByRole('combobox', { name: /payable_by_id/ }))
  expect(screen.getAllByRole('option').map((option) => option.textContent)).toEqual(['Wim Bos'])
})

// One fee for each state: free, in a batch, and in a batch with its invoice made. The third has
// both ids, which shows that the invoice goes before the batch.
test('a fee that is on its way to an invoice stays as it is', () => {
  const fees = [
    { ...clientFee, quantity: 1.25 },
    { ...clientFee, id: 2, invoice_batch_id: 3 },
    { ...clientFee, id: 3, invoice_batch_id: 3, invoice_id: 6, invoice: { id: 6, invoice_number: 'F-6' } },
  ]
  show(
    <DataContextProvider records={fees} sortedRecords={fees} recordCount={3}>
      <FeesList inline />
    </DataContextProvider>,
  )
  // The title picks out the rows of fees and leaves the header row aside.
  const rows = screen.getAllByRole('row').filter((row) => row.textContent?.includes('Werving'))
  const readRow = (row: HTMLElement) => [
    within(row).queryAllByRole('button').length,
    /not-invoiced|processing|F-6/.exec(row.textContent ?? '')?.[0],
  ]
  // The two buttons are edit and delete; a fee with a batch has neither, with or without an
  // invoice.
  expect(rows.map(readRow)).toEqual([
    [2, 'not-invoiced'],
    [0, 'processing'],
    [0, 'F-6'],
  ])
  // Guards the number formats: a quantity with decimals, and a price that isn't cut off at cents.
  expect(rows[0]?.textContent).toMatch(/1,25.*€ 0,1255/)
  expect(screen.getByRole('link', { name: 'F-6' }).getAttribute('href')).toBe('/administratie/facturen/6')
})

test('a fee keeps the price and the invoice that it gets while its title is being changed', async () => {
  // Holds on to the recording stub from beforeEach before it is replaced, so that the PUT below
  // still ends up in sent.
  const save = fetch
  // Any request but the PUT gets a newer version of the fee, with a price of 20 where the listed
  // row still has 0.1255.
  vi.stubGlobal('fetch', async (url: string, request: RequestInit) => {
    const attributes = { ...clientFee, amount_per_unit: 20, amount: 40, invoice_id: null }
    return request.method === 'PUT'
      ? save(url, request)
      : Response.json({ data: { id: '1', type: 'fees', attributes } })
  })
  show(
    <QueryClientProvider client={new QueryClient()}>
      <DataContextProvider records={[clientFee]} sortedRecords={[clientFee]} recordCount={1}>
        <FeesList inline />
      </DataContextProvider>
    </QueryClientProvider>,
  )
  await userEvent.click(screen.getByRole('button', { name: /edit/ }))
  // Waits until the newer record has reached the form: 2 times 20 is 40, where the row would give
  // 0.25. Typing before that would not show whether the new price is kept.
  await screen.findByText('€ 40,00')
  await userEvent.clear(screen.getByLabelText('[title]'))
  await userEvent.type(screen.getByLabelText('[title]'), 'Kleding')
  await userEvent.click(screen.getByRole('button', { name: '[submit]' }))
  await waitFor(() => expect(sent).toHaveLength(1))
  const body = JSON.parse(String(sent[0]?.[2]))
  expect(body).toMatchObject({ title: 'Kleding', amount_per_unit: 20, amount: 40 })
  // The newer record does have an invoice_id, namely null. Sending it back could undo an invoice
  // made in the meantime, so the key itself has to be absent and not merely empty.
  expect(body).not.toHaveProperty('invoice_id')
})
