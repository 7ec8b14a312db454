// @vitest-environment jsdom
import { act, screen, waitFor, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useStore } from 'jotai'
import { expect, test, vi } from 'vitest'
import { ReadCacheProvider } from '@/core/actions/ReadCacheProvider'
import { setTenantUrlPrefix } from '@/core/api/url'
import { toApiDate } from '@/core/dates/parse'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import type { Worker } from '@/domain/records/people'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { UploadWorkerInvoiceForm } from './UploadWorkerInvoiceForm'

/**
 * Self-billing is on for this worker, so the form should open with its warning. Only the fields
 * that matter here are filled in, hence the cast.
 */
const worker = {
  ...{ id: 5, user_id: 8, role_ids: [], labor_relations: [], self_billing_is_enabled: true },
  user: { first_name: 'Wim', last_name: 'Bos' },
} as unknown as Worker

/**
 * Payable to the worker unless told otherwise; the id of the cost component refers to those put in
 * the store below.
 */
const component = (id: number, cost_component_id: number, amount: number, payable_to_worker = true) => ({
  ...{ id, cost_component_id, amount, payable_to_worker, quantity: 1 },
})

/** Work of a day with an amount for the worker, and one for the agency that doesn't count. */
const declarationOn = (id: number, date: string, amount: number, shift_attributes = {}) => ({
  type: 'declarations',
  id,
  attributes: {
    ...{ worker_id: 5, is_correction: amount < 0, shift_attributes },
    components: [component(id * 10, 1, amount), component(id * 10 + 1, 2, 999, false)],
  },
  relationships: { shift: { data: { type: 'shifts', id } } },
  shift: {
    type: 'shifts',
    id,
    attributes: { date, starts_at: `${date} 09:00:00`, ends_at: `${date} 17:00:00`, location_id: 3 },
  },
})

/**
 * Falls within the recent months, unlike the fixed date in 2020 that showForm uses for old work.
 */
const today = toApiDate('Today')

let store: ReturnType<typeof useStore>

/**
 * Hands the store that the form uses to the test, which can then change it from outside the
 * components.
 */
function StoreReader() {
  store = useStore()
  return null
}

/**
 * Renders the form with a fake server and a filled store. By default there is one recent
 * declaration of 120 and an old one of 80, which is hidden at first.
 */
function showForm(declarations = [declarationOn(1, today, 120), declarationOn(2, '2020-01-01', 80)]) {
  const sent: object[] = []
  // Answers by a part of the address: a file for an upload, the declarations with their shifts for
  // a composition, and an empty object for the rest. What is sent to create the payout is kept, so
  // that tests can look at it.
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit) => {
    if (url.includes('upload_file')) {
      const attributes = { name: 'factuur.pdf', size: 1, mime_type: 'application/pdf' }
      return Response.json({ data: { type: 'files', id: 9, attributes } })
    }
    if (url.includes('/compositions/')) {
      return Response.json({ data: declarations, included: declarations.map(({ shift }) => shift) })
    }
    if (url.includes('create_payout')) sent.push(JSON.parse(String(body)))
    return Response.json({})
  })
  setTenantUrlPrefix(1)
  const { atoms, wrapper: Store } = createTestStore(
    {
      costComponents: [
        { id: 1, type: 'SalaryBase' },
        { id: 2, type: 'MediationAmount' },
      ],
      ...{
        locations: [{ id: 3, name: 'West', client_id: 7 }],
        clients: [],
        roles: [],
        workers: [worker],
        payoutMethods: [],
        declarations: [],
      },
      ...{ tenantSettings: [], users: [] },
    },
    { id: 1, type: 'Staff' },
  )
  renderInTheme(
    <TenantContext value={{ tenant: { id: 1 } } as SelectedTenant}>
      <ReadCacheProvider>
        <Store>
          <StoreReader />
          <UploadWorkerInvoiceForm worker={worker} onComplete={() => {}} />
        </Store>
      </ReadCacheProvider>
    </TenantContext>,
  )
  /** As when a colleague pays all of the work with another invoice. */
  function payElsewhere() {
    // The array is emptied in place because the fake server answers from that same array. This has
    // to come before the store is changed, so that a reading set off by the change finds no work
    // any more.
    declarations.length = 0
    act(() => store.set(atoms.declarations!, new Map()))
  }
  return { sent, payElsewhere }
}

/**
 * The other fields only appear after this, so the tests have to wait for them with a find query.
 */
async function uploadFile(user: ReturnType<typeof userEvent.setup>) {
  const picker = document.querySelector<HTMLInputElement>('input[type=file]')!
  await user.upload(picker, new File(['x'], 'factuur.pdf', { type: 'application/pdf' }))
}

test('an invoice is matched with all work that was chosen, also with what is hidden since', async () => {
  const user = userEvent.setup()
  const { sent } = showForm()
  expect(screen.getByText('[worker-has-self-billing-enabled.title]')).toBeTruthy()
  expect(screen.queryByLabelText('[invoice_number]')).toBeNull()
  await uploadFile(user)

  await user.type(await screen.findByLabelText('[invoice_number]'), '7')
  const total = screen.getByLabelText('[total_amount]')
  // At 400 the button sets 84. The total is then replaced by 200 without touching the button
  // again, so the 42 that is sent below shows that the VAT followed.
  await user.type(total, '400')
  await user.click(screen.getByRole('button', { name: '21%', pressed: false }))
  await user.clear(total)
  await user.type(total, '200')
  expect(screen.getByRole('button', { name: '21%' }).getAttribute('aria-pressed')).toBe('true')

  // Keeps the rows that have both a checkbox and an amount, which leaves out a header row.
  const listRows = () =>
    screen
      .getAllByRole('row')
      .filter((row) => within(row).queryByRole('checkbox') && /€/.test(row.textContent))
  // Only today's work shows until the toggle is switched.
  await waitFor(() => expect(listRows()).toHaveLength(1))
  await user.click(screen.getByRole('switch', { name: /hide-old-declarations/ }))
  // The older work comes first. The 999 of the agency is in neither amount, as it isn't payable to
  // the worker.
  expect(listRows().map((row) => /€ [\d,.]+/.exec(row.textContent)?.[0])).toEqual(['€ 80,00', '€ 120,00'])
  // Selects 80 and 120, together the 200 of the invoice.
  for (const row of listRows()) await user.click(within(row).getByRole('checkbox'))
  expect(await screen.findByText('[is-matching.title]')).toBeTruthy()
  // Hiding the old work again takes the row of 80 away but not its place in the sum, so the notice
  // still says that it matches.
  await user.click(screen.getByRole('switch', { name: /hide-old-declarations/ }))
  expect(listRows()).toHaveLength(1)
  expect(screen.getByText('[is-matching.title]')).toBeTruthy()
  // Without the 120 only the hidden 80 is left against 200. The click after it selects the row
  // again, so that both are submitted.
  await user.click(within(listRows()[0]!).getByRole('checkbox'))
  expect(await screen.findByText('[is-not-matching.title]')).toBeTruthy()
  await user.click(within(listRows()[0]!).getByRole('checkbox'))

  await user.click(screen.getByRole('button', { name: '[submit]' }))
  await waitFor(() => expect(sent).toHaveLength(1))
  // The ids stand in the order of selection: 2, the older one, was clicked first, and 1 was added
  // again last.
  expect(sent).toEqual([
    {
      ...{ worker_id: 5, file_id: 9, invoice_number: '7', total_amount: 200, vat_amount: 42 },
      ...{ is_paid: false, invoice_date: today, declaration_ids: [2, 1] },
    },
  ])
})

test('work that another invoice has paid meanwhile is offered and chosen no more', async () => {
  const user = userEvent.setup()
  const { sent, payElsewhere } = showForm()
  await uploadFile(user)
  await user.click(await screen.findByRole('checkbox', { name: '[select-all]' }))
  payElsewhere()
  // The submit has to wait until the list has been read again, as only then are the missing ids
  // taken out of the field.
  await waitFor(() => expect(screen.queryByText(/120,00/)).toBeNull())
  await user.click(screen.getByRole('button', { name: '[submit]' }))
  // The form can still be submitted, with an empty selection.
  await waitFor(() => expect(sent).toMatchObject([{ declaration_ids: [] }]))
})

test('a correction to work that was missed says so in place of the planned times', async () => {
  // The second declaration has a negative amount, which makes it a correction, and its shift
  // attributes say that it was cancelled.
  showForm([declarationOn(1, today, 120), declarationOn(2, today, -120, { is_cancelled: true })])
  await uploadFile(userEvent.setup())
  expect(await screen.findByText('[correction]: [not-worked]')).toBeTruthy()
  // Both shifts have the same planned times, so finding them once shows that the correction leaves
  // them out.
  expect(screen.getAllByText('09:00 - 17:00')).toHaveLength(1)
})
