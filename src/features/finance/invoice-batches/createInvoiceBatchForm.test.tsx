// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react'
import { getDefaultStore } from 'jotai'
import { beforeEach, expect, test, vi } from 'vitest'
import { runCatchUp } from '@/core/actions/runningEdits'
import { setTenantUrlPrefix } from '@/core/api/url'
import type { Broadcaster } from '@/core/realtime/broadcaster'
import { BroadcasterContext } from '@/core/realtime/context'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import { keyRecords } from '@/core/store/resource'
import { TenantContext } from '@/core/tenant/context'
import type { Tenant } from '@/core/tenant/tenant'
import { renderForUser } from '@/domain/display/testSurroundings'
import { createTestStore } from '@/domain/store/testStore'
import { CreateInvoiceBatchForm } from './CreateInvoiceBatchForm'

/**
 * With two methods the form chooses none by itself, so `openForm` has to click one.
 */
const methods = [
  { id: 1, title: 'Platform', adapter: 'Dovrania' },
  { id: 2, title: 'Boekhouding', adapter: 'Spreadsheet' },
]

/**
 * Belongs to client 7 and method 1, the client in the store and the method that `openForm` picks;
 * otherwise it wouldn't be proposed.
 */
const fee = {
  ...{ payable_by_type: 'App\\Models\\Client', payable_by_id: 7, invoice_method_id: 1 },
  ...{ title: 'Sleutels', category: 'Other', quantity: 1, amount_per_unit: 12, amount: 12 },
}

const route = { key: 'create', path: '/', component: () => null }
const page = { route, match: { url: '/', params: {} }, resources: {}, refetch: async () => ({}) }

const toBatch = (status: string) => ({ type: 'invoice_batches', id: '8', attributes: { status } })

/** Tells of a change to some batch. */
let tell = () => {}
/**
 * Hands the listener for batches of tenant 1 to `tell`, so a test can play a message from the
 * server by calling it. Other channels are ignored.
 */
const broadcaster: Broadcaster = {
  listen: ({ channel, onEvent }) => {
    if (channel === 'models.1.InvoiceBatch') tell = onEvent as () => void
    return () => {}
  },
  disconnect: () => {},
}

/**
 * What the server would answer. The stub reads these at each request, so a test plays a colleague
 * by assigning a new list and then having the form read again.
 */
let openFees: object[]
let batches: object[]
let sent: string[]

// Fresh lists for each test, as the tests reassign them and push to them.
beforeEach(() => {
  openFees = [{ type: 'fees', id: '3', attributes: fee }]
  batches = []
  sent = []
  setTenantUrlPrefix(1)
  vi.stubGlobal('fetch', async (url: string) => {
    // Batches are asked for in two ways: the request with `Yesterday` gets the list that a test
    // controls, any other gets one queued batch.
    if (url.includes('/invoice_batches'))
      return Response.json({ data: url.includes('Yesterday') ? batches : [toBatch('Queued')] })
    // All other reads end here: the open fees, or an empty list for whatever else the form asks.
    if (!url.includes('create_invoice_batch'))
      return Response.json({ data: url.includes('invoiceable_fees') ? openFees : [] })
    // Creating a batch is noted and then refused, so a test can tell from `sent` and the message
    // that the request went out, without a redirect.
    sent.push(url)
    return Response.json({ message: 'Dit bestaat niet (meer).' }, { status: 404 })
  })
})

/**
 * A record is a table row or a list item, depending on the layout, so the nearest of the two is
 * searched for its checkbox.
 */
const tickOf = (title: string) =>
  within(screen.getByText(title).closest<HTMLElement>('[role="row"], li')!).getByRole('checkbox')

/**
 * Found by position, as its label changes with the selection: the footer comes last, so its button
 * is the last one.
 */
const submit = () => screen.getAllByRole<HTMLButtonElement>('button').at(-1)

/** With fees to invoice, of which one has this title. */
async function openForm(title = 'Sleutels') {
  // A new cache and store for each form, so no answers of an earlier test are reused.
  const cache = new QueryClient()
  const tenant = { id: 1, name: 'Vlot' } as Tenant
  const { atoms, wrapper: Store } = createTestStore(
    {
      invoiceMethods: methods,
      clients: [{ id: 7, name: 'Zorgplein' }],
      ...{
        clientContacts: [],
        declarations: [],
        locations: [],
        roles: [],
        tenantSettings: [],
        users: [],
        workers: [],
      },
    },
    { type: 'Staff' },
  )
  renderForUser(
    <QueryClientProvider client={cache}>
      <TenantContext value={{ domain: null, tenant, refetch: async () => {} }}>
        <BroadcasterContext value={broadcaster}>
          <Store>
            <PageRouteProvider {...page}>
              <CreateInvoiceBatchForm />
            </PageRouteProvider>
          </Store>
        </BroadcasterContext>
      </TenantContext>
    </QueryClientProvider>,
  )
  // Only now does the form show its fees, as it proposes nothing without a method.
  fireEvent.click(screen.getByRole('radio', { name: /Platform/ }))
  await screen.findByText(title)
  // The fee can be on screen before its id is in the form field. An enabled button shows that the
  // proposal has arrived, so a test can submit at once.
  await waitFor(() => expect(submit()?.disabled).toBe(false))
  return { cache, atoms }
}

test('nothing is invoiced for a method that a colleague deletes', async () => {
  const { atoms } = await openForm()
  // Leaves only method 2. The form stays, but its chosen method is gone, so the selection has to
  // be emptied.
  act(() => getDefaultStore().set(atoms.invoiceMethods!, keyRecords(methods.slice(1))))
  expect(submit()?.disabled).toBe(true)
})

test('what is typed in the window of a fee stays when a colleague invoices the last one', async () => {
  const { cache } = await openForm()
  fireEvent.click(screen.getByRole('button', { name: 'Wijzigen' }))
  fireEvent.change(screen.getByLabelText('Titel'), { target: { value: 'Passen' } })
  // The last fee goes while its window is open. The list has to stay mounted without fees, or the
  // window would close and lose the typed title.
  openFees = []
  await act(() => cache.invalidateQueries())
  await waitFor(() => expect(screen.queryByText('Sleutels')).toBeNull())
  expect(screen.getByLabelText<HTMLInputElement>('Titel').value).toBe('Passen')
})

test('a fee that a colleague has deleted goes once it is refused', async () => {
  await openForm()
  openFees = []
  // No query is invalidated here: the refusal itself has to make the form read its fees again.
  fireEvent.click(submit()!)
  await waitFor(() => expect(screen.queryByText('Sleutels')).toBeNull())
  expect(submit()?.disabled).toBe(true)
})

test('a fee goes when a batch takes it with the hours, also one whose answer was lost', async () => {
  const { atoms } = await openForm()
  openFees = []
  // Only the declarations in the store change, and that alone has to get the fees read again. No
  // submit or answer is involved, which covers the batch whose answer was lost.
  act(() => getDefaultStore().set(atoms.declarations!, keyRecords([{ id: 1 }])))
  await waitFor(() => expect(screen.queryByText('Sleutels')).toBeNull())
})

test('what an earlier batch still works on comes with a warning, and goes once that is done', async () => {
  batches = [toBatch('Processing')]
  const { cache } = await openForm()
  await screen.findByText('Factuurbatches')
  openFees = []
  batches = [toBatch('Completed')]
  // Reads only the batches again. That the fee disappears shows that the notice, once the batch is
  // done, has the work read anew.
  await act(() =>
    cache.invalidateQueries({ predicate: ({ queryKey }) => queryKey.includes('/resources/invoice_batches') }),
  )
  await waitFor(() => expect(screen.queryByText('Sleutels')).toBeNull())
  expect(screen.queryByText('Factuurbatches')).toBeNull()
})

test('a batch that a colleague starts while the form is open comes with the same warning', async () => {
  await openForm()
  expect(screen.queryByText('Factuurbatches')).toBeNull()
  batches = [toBatch('Created')]
  // The new batch is in `batches` before the message comes, because the message only prompts a
  // read and carries no data here.
  act(tell)
  await screen.findByText('Factuurbatches')
})

test('a fee that a colleague adds does not join the few that were picked by hand', async () => {
  const toFee = (id: number) => ({
    type: 'fees',
    id: String(id),
    attributes: { ...fee, title: `Kosten ${id}` },
  })
  openFees = [3, 4, 5].map(toFee)
  const { cache } = await openForm('Kosten 3')
  // Two of three are taken out, 2 > 1, so the remaining one counts as picked by hand. With only
  // one taken out, 1 against 2, the new fee would join.
  for (const id of [4, 5]) fireEvent.click(tickOf(`Kosten ${id}`))
  openFees = [3, 4, 5, 6].map(toFee)
  await act(() => cache.invalidateQueries())
  await screen.findByText('Kosten 6')
  expect([3, 4, 5, 6].filter((id) => tickOf(`Kosten ${id}`).getAttribute('aria-checked') === 'true')).toEqual(
    [3],
  )
})

// Each case gives the changes to fee 3, the number of requests that may go out, the text that
// appears and, if the user acts too, the checkbox they click.
test.each([
  ['is sent when a fee for another payer has gone', { amount: 12 }, 1, /bestaat niet/],
  ['waits for its user when a fee in it has another price', { amount: 1200 }, 0, /notice-changed/],
  ['waits for its user when they chose otherwise', {}, 0, /notice-changed/, () => tickOf('Sleutels')],
])('a batch that waited for what others have changed %s', async (_, changes, count, told, findTick?) => {
  // Fee 4 is for a worker while the form is set to clients, so it isn't selected. It vanishes in
  // each case, which on its own mustn't stop the submit.
  const ofWorker = { payable_by_type: 'App\\Models\\Worker', title: 'Passen' }
  openFees.push({ type: 'fees', id: '4', attributes: { ...fee, ...ofWorker } })
  const { cache } = await openForm()
  let endSync = () => {}
  // Keeps a catch-up running until `endSync` is called, so the submit below has to wait and the
  // changes fall between the click and the request.
  void runCatchUp(() => new Promise<void>((resolve) => (endSync = resolve)))
  fireEvent.click(submit()!)
  // Takes the fee out after the click: the selection then differs from the one that was submitted,
  // though its price is the same.
  if (findTick) fireEvent.click(findTick())
  openFees = [{ type: 'fees', id: '3', attributes: { ...fee, ...changes } }]
  await act(() => cache.invalidateQueries())
  // Comes after the new fees have been read, so the waiting submit compares its notice with the
  // changed records.
  endSync()
  await screen.findAllByText(told)
  // The message alone wouldn't prove it: a submit that goes back to its user must not have sent
  // anything.
  expect(sent).toHaveLength(count)
})
