// @vitest-environment jsdom
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react'
import { delay } from 'es-toolkit'
import type { ComponentProps } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { getAppBrowserHistory } from '@/core/router/appHistory'
import { TenantContext } from '@/core/tenant/context'
import type { Tenant } from '@/core/tenant/tenant'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { Invoice, WorkerInvoice } from '@/domain/records/finance'
import type { Worker } from '@/domain/records/people'
import { FeedbackProvider } from '@/ui/feedback/FeedbackProvider'
import { SepaBatchBuilder } from './SepaBatchBuilder'

/**
 * Without VAT both totals are equal, so the amounts in the tests can be added up at sight.
 */
const amounts = (total: number) => ({
  total_amount: total,
  vat_amount: 0,
  total_amount_including_vat: total,
})

/**
 * One id serves the invoice, the worker and the user, so W-2 belongs to worker 2. Each is worth
 * 100 and due on 15 March.
 */
const workerInvoice = (id: number, name: string, iban: string | null) =>
  ({
    ...{ id, invoice_number: `W-${id}`, worker_id: id, invoice_date: '2026-03-01', due_date: '2026-03-15' },
    worker: { id, iban, user: { id, first_name: name } },
    ...amounts(100),
  }) as WorkerInvoice

/**
 * Owed by worker 1, so it comes off the transfer to that worker: 100 - 30 = 70.
 */
const owed = {
  ...{ id: 9, invoice_number: 'F-9', payable_by_type: 'App\\Models\\Worker', payable_by_id: 1 },
  ...amounts(30),
} as Invoice

/**
 * The bodies of the requests that would make a batch. The stub of fetch adds to this same array,
 * so it is emptied in place and never replaced.
 */
const sent: unknown[] = []

/**
 * The ids of the fixtures, all still unpaid; the stub gives this answer to every reading, whatever
 * its address.
 */
const openInvoices = [1, 2, 9].map((id) => ({ id, type: 'invoices', attributes: { paid_at: null } }))

/** What the platform holds of the selected invoices, and says to a new batch. */
function answerWith({
  invoices = openInvoices,
  included = [],
  status = 200,
  errors,
}: {
  invoices?: object[]
  included?: object[]
  status?: number
  errors?: Record<string, string[]>
} = {}) {
  // A request is noted before it is answered, so one that is refused counts as sent too. Readings
  // aren't noted, and the status applies to the others alone.
  vi.stubGlobal('fetch', async (_url: string, { method, body }: RequestInit) => {
    if (method === 'GET') return Response.json({ data: invoices, included })
    sent.push(JSON.parse(String(body)))
    return Response.json({ data: [], errors }, { status })
  })
}

// Sets the stub anew, so that the answer of one test doesn't last into the next.
beforeEach(() => {
  sent.length = 0
  setTenantUrlPrefix(1)
  answerWith()
})

const ofBram = workerInvoice(1, 'Bram', 'NL02ABNA0123456789')

/**
 * Gives back a way to find a button by its name. It looks again at each call, as the label changes
 * with the amount; it throws when none or several match.
 */
function renderBuilder(props: ComponentProps<typeof SepaBatchBuilder>, workers: Worker[] = []) {
  const tenant = { id: 1, name: 'Vlot' } as Tenant
  renderForUser(
    <TenantContext value={{ domain: null, tenant, refetch: async () => {} }}>
      <FeedbackProvider>
        <SepaBatchBuilder {...props} />
      </FeedbackProvider>
    </TenantContext>,
    { workers },
  )
  return (name: RegExp) => screen.getByRole<HTMLButtonElement>('button', { name })
}

/**
 * Takes the day as it is typed, day first, and leaves the field afterwards.
 */
function selectDueBefore(date: string) {
  const input = screen.getByRole('combobox')
  fireEvent.change(input, { target: { value: date } })
  fireEvent.blur(input)
}

test('who has no account is left out at a click, and what shows is what is sent', async () => {
  const button = renderBuilder({
    invoices: [owed],
    workerInvoices: [ofBram, workerInvoice(2, 'Noor', null)],
  })
  // Nothing is selected yet, so there is nothing to pay.
  expect(button(/Kies minstens één betaling/).disabled).toBe(true)
  selectDueBefore('16-03-2026')
  // Both are selected, 100 + 100 - 30 = 170, but the missing account holds up the whole batch.
  expect(button(/Betaalbatch van € 170,00/).disabled).toBe(true)
  expect(screen.getByRole('alert').textContent).toContain('Van Noor is geen IBAN bekend')
  expect(button(/IBAN invullen/)).toBeDefined()
  fireEvent.click(button(/Haal deze betaling/))
  fireEvent.click(button(/Betaalbatch van € 70,00/))
  await waitFor(() => expect(sent).toHaveLength(1))
  // Compares the whole body: the transfer that was taken out must not be in it in any form.
  expect(sent[0]).toEqual({
    transactions: [
      {
        ...{ iban: 'NL02ABNA0123456789', iban_name: 'Bram', description: 'Factuur W-1 verrekend met F-9' },
        ...{ invoice_ids: [9], worker_invoice_ids: [1], amount: 70 },
      },
    ],
  })
})

// The workers in the surroundings are newer than those on the invoices. The first has another
// account there, and yet the one from the invoice is sent; the second had none, and gets the new
// one.
test('an account that was missing is there once it is filled in; one that was seen stays', async () => {
  const workers = [
    workerInvoice(1, 'Bram', 'NL13TEST0123456789'),
    workerInvoice(2, 'Noor', 'NL91ABNA0417164300'),
  ]
  const button = renderBuilder(
    { invoices: [], workerInvoices: [ofBram, workerInvoice(2, 'Noor', null)] },
    workers.map(({ worker }) => worker as Worker),
  )
  // The last two boxes are those of the two rows.
  for (const box of screen.getAllByRole('checkbox').slice(-2)) fireEvent.click(box)
  fireEvent.click(button(/Betaalbatch van € 200,00/))
  await waitFor(() =>
    expect(sent.at(-1)).toMatchObject({
      transactions: [{ iban: 'NL02ABNA0123456789' }, { iban: 'NL91ABNA0417164300' }],
    }),
  )
})

test('what is taken out while the invoices are looked at again is not paid', async () => {
  // Due a month after the other, so the day that is chosen decides whether it takes part.
  const later = { ...workerInvoice(2, 'Noor', 'NL91ABNA0417164300'), due_date: '2026-04-15' }
  const button = renderBuilder({ invoices: [], workerInvoices: [ofBram, later] })
  selectDueBefore('16-04-2026')
  fireEvent.click(button(/Betaalbatch van € 200,00/))
  // The click has started the reading of the invoices, and its answer can't be in yet: the
  // selection shrinks in between, and the smaller one has to be sent.
  selectDueBefore('16-03-2026')
  await waitFor(() => expect(sent).toHaveLength(1))
  expect(sent).toMatchObject([{ transactions: [{ iban_name: 'Bram' }] }])
})

test('a transfer that is refused is told with the name of who would get it', async () => {
  // Transfers are counted from 0 in the key of the error, so 1 is the second worker, whose name
  // the message must carry.
  answerWith({ status: 422, errors: { 'transactions.1.iban': ['Dit is geen geldig IBAN.'] } })
  const button = renderBuilder({
    invoices: [],
    workerInvoices: [ofBram, workerInvoice(2, 'Noor', 'NL91 ABNA 0417 1643 00')],
  })
  selectDueBefore('16-03-2026')
  fireEvent.click(button(/Betaalbatch van € 200,00/))
  expect(await screen.findByText('Noor: Dit is geen geldig IBAN.')).toBeTruthy()
})

const paid = { id: 1, type: 'worker_invoices', attributes: { paid_at: '2026-03-02 10:00:00' } }

/** The open invoice with its worker, who has another account by now. */
const moved = [
  {
    ...{ id: 1, type: 'worker_invoices', attributes: { paid_at: null } },
    relationships: { worker: { data: { type: 'workers', id: 1 } } },
  },
]
/**
 * Is tied to the invoice by type and id, and differs from the account that the page was given.
 */
const included = [{ id: 1, type: 'workers', attributes: { iban: 'NL91ABNA0417164300' } }]

// The number is how many requests for a batch go out. The first three cases are found out by the
// reading beforehand, so none does; the conflict is the answer to the request itself, so there it
// is one.
test.each([
  ['has paid is not paid again', { invoices: [paid] }, 0],
  ['has deleted is not paid', { invoices: [] }, 0],
  ['has given another account is not paid to the old one', { invoices: moved, included }, 0],
  ['has paid at the very last is read again', { status: 409 }, 1],
])('what a colleague %s', async (_, answer, requests) => {
  answerWith(answer)
  const onOutdated = vi.fn()
  const button = renderBuilder({ invoices: [], workerInvoices: [ofBram], onOutdated })
  fireEvent.click(screen.getAllByRole('checkbox').at(-1)!)
  fireEvent.click(button(/Betaalbatch van € 100,00/))
  // Waits for this first: a count of 0 would be true from the start and prove nothing.
  await waitFor(() => expect(onOutdated).toHaveBeenCalledOnce())
  expect(sent).toHaveLength(requests)
})

test.each([
  ['waits for the batch is led to it', false, '/administratie/banktransacties/batches/5'],
  ['leaves before the invoices were read again stays there', true, '/dashboard'],
])('who %s', async (_, leaves, path) => {
  // Starts at a path that neither case expects at the end.
  const history = getAppBrowserHistory()
  history.push('/administratie')
  // Needs a stub of its own, as the new batch must have an id to be led to, here 5.
  vi.stubGlobal('fetch', async (_url: string, { method }: RequestInit) => {
    // Holds the reading back long enough to leave the page before its answer.
    if (method === 'GET') await delay(20)
    return Response.json({
      data: method === 'GET' ? openInvoices : { id: 5, type: 'bank_transaction_batches' },
    })
  })
  const button = renderBuilder({ invoices: [], workerInvoices: [ofBram] })
  fireEvent.click(screen.getAllByRole('checkbox').at(-1)!)
  fireEvent.click(button(/Betaalbatch van € 100,00/))
  if (leaves) {
    history.push('/dashboard')
    // Takes the page away while the request is still under way.
    cleanup()
  }
  // Outlasts the 20 ms of the reading. Without it, the case of leaving would pass at once, before
  // a late redirect could show.
  await act(() => delay(100))
  await waitFor(() => expect(history.location.pathname).toBe(path))
})
