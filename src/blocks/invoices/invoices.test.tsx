// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import type { User } from '@/core/auth/user'
import { Router, useLocation } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { TenantContext } from '@/core/tenant/context'
import type { Tenant } from '@/core/tenant/tenant'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import type { Invoice, WorkerInvoice } from '@/domain/records/finance'
import { ClientInvoicesList } from './ClientInvoicesList'
import { WorkerInvoicesList } from './WorkerInvoicesList'

/**
 * The extra fields are spread last and replace the defaults. The cast to both types lets one
 * builder feed the client list and the worker list.
 */
const invoice = (id: number, fields: object = {}) =>
  ({
    id,
    invoice_number: `F-${id}`,
    invoice_date: '2026-03-04',
    total_amount: 1234.5,
    vat_amount: 0,
    file_status: 'Completed',
    file_id: 1,
    ...fields,
  }) as Invoice & WorkerInvoice

/**
 * Has no name of its own. The name 'Bram Bos' is only in the store records below, so a test that
 * expects it from this object also proves that the list looked it up.
 */
const worker = { id: 5, user_id: 8 }
const records = {
  workers: [{ ...worker, user: { first_name: 'Bram', last_name: 'Bos' } }],
  locations: [],
  roles: [],
}

/**
 * Both results are taken right after rendering and don't follow later changes, so tests that click
 * or navigate query the screen again. Links come from this render's container alone, cards from
 * the whole screen.
 */
function show(list: ReactNode, type: User['type'] = 'Staff') {
  const tenant = { id: 1, name: 'Vlot' } as Tenant
  const { container } = renderForUser(
    <TenantContext value={{ domain: null, tenant, refetch: async () => {} }}>{list}</TenantContext>,
    records,
    { type },
  )
  const links = [...container.querySelectorAll('a')].map((link) => link.getAttribute('href'))
  return { links, cards: screen.queryAllByRole('listitem').map(readText) }
}

// Only Date is faked, so that waitFor keeps its real timers. The fixed day makes 2027 the current
// year, while the default invoice date lies in 2026: with a year filter, such an invoice starts
// out hidden.
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-01-15T12:00:00Z') })
})
// The prefix is kept outside the tests and would otherwise carry over into the next one.
afterEach(() => {
  setTenantUrlPrefix(null)
  vi.useRealTimers()
})

const byClient = {
  payable_by_type: 'App\\Models\\Client',
  payable_by_id: 7,
  payable_by: { id: 7, name: 'De Linde' },
}
const byWorker = { payable_by_type: 'App\\Models\\Worker', payable_by_id: 5, payable_by: worker }

// The invoices go in as 10, 9, 11 and must come out as 9, 10, 11. Number 9 alone has VAT, so only
// its amount is marked as excluding it; number 11 has no payer and must still get a card.
test('invoices stand by number with who pays them, and lead to what the user may open', () => {
  const invoices = [invoice(10, byWorker), invoice(9, { ...byClient, vat_amount: 259.25 }), invoice(11)]
  const list = <ClientInvoicesList invoices={invoices} />
  const { cards, links } = show(list)
  expect(cards).toEqual([
    expect.stringMatching(/F-9.*€ 1\.234,50 excl\. btw<house-user>De Linde/),
    expect.stringMatching(/F-10.*€ 1\.234,50<id-card-clip>Bram Bos/),
    expect.stringMatching(/F-11.*€ 1\.234,50/),
  ])
  expect(links).toEqual([9, 10, 11].map((id) => `/administratie/facturen/${id}`))
  // For a client the links share one address, hence the comparison as sets. A worker has no page
  // for these invoices, so no links are left.
  expect(new Set(show(list, 'Client').links)).toEqual(new Set(['/administratie/facturen']))
  expect(show(list, 'Worker').links).toEqual([])
})

// The history starts on the very page that a client's card would link to. The card then has no
// link, and a click asks for the file instead: file_id 1 must give an address that ends in
// files/1.
test('on the page of all invoices a card opens its file', async () => {
  const asked: string[] = []
  vi.stubGlobal('fetch', async (url: string) => {
    asked.push(url)
    return new Response()
  })
  setTenantUrlPrefix(1)
  const list = (
    <Router history={createMemoryHistory('/administratie/facturen')}>
      <ClientInvoicesList invoices={[invoice(9)]} />
    </Router>
  )
  expect(show(list, 'Client').links).toEqual([])
  fireEvent.click(screen.getByText(/F-9/))
  await vi.waitFor(() => expect(asked).toEqual([expect.stringMatching(/files\/1$/)]))
})

// The list opens at 2027, where the only invoice, of 2026, is filtered out; choosing its year
// brings it back.
test('a year without invoices stays empty until another is chosen', () => {
  expect(show(<ClientInvoicesList invoices={[invoice(1)]} showYearFilter />).cards).toEqual([])
  expect(screen.getByText(/^Geen facturen in \d{4}$/)).toBeTruthy()
  fireEvent.click(screen.getByRole('combobox'))
  fireEvent.click(screen.getByRole('option', { name: /2026/ }))
  expect(screen.getAllByRole('listitem')).toHaveLength(1)
})

/**
 * Takes the lists off the page at any other path. Coming back mounts them anew, so a year they
 * still know can't come from their own component state.
 */
const AtStart = ({ children }: { children: ReactNode }) => useLocation().pathname === '/start' && children

// Both lists hold the same two invoices and differ by kind. Only the first is set to 2025, so
// ['F-2'] proves two things after going back: that list kept its year, and the other stayed at
// 2027, where it has none.
test('who comes back from an invoice finds each list at its year; a new visit begins with this one', () => {
  const history = createMemoryHistory('/start')
  const list = { invoices: [invoice(1), invoice(2, { invoice_date: '2025-03-04' })], showYearFilter: true }
  show(
    <Router history={history}>
      <AtStart>
        <ClientInvoicesList {...list} kind="invoices" />
        <WorkerInvoicesList {...list} kind="worker-invoices" />
      </AtStart>
    </Router>,
  )
  const readCards = () => screen.queryAllByRole('listitem').map((card) => /F-\d/.exec(readText(card))?.[0])
  fireEvent.click(screen.getAllByRole('combobox')[0]!)
  fireEvent.click(screen.getByRole('option', { name: /2025/ }))
  act(() => history.push('/administratie/facturen/2'))
  act(() => history.go(-1))
  expect(readCards()).toEqual(['F-2'])
  // Pushing '/start' makes a new history entry, unlike going back to the old one. The year belongs
  // to the entry, so both lists begin at 2027 again and are empty.
  act(() => history.push('/administratie/facturen/2'))
  act(() => history.push('/start'))
  expect(readCards()).toEqual([])
})

// With newestFirst they come out as 3, 2, 1. Number 3 ends with the state of its file, without
// payer or payment; number 2 names its client; number 1 has no client and so names the tenant,
// 'Vlot'.
test('an invoice of a worker tells who pays it, unless it is pro forma', () => {
  const invoices = [
    invoice(1, { worker: records.workers[0], paid_at: '2026-03-05 12:00:00' }),
    invoice(2, { client: { id: 7, name: 'De Linde' }, is_manual_upload: true }),
    invoice(3, { is_pro_forma_invoice: true, file_status: 'Queued', file_id: null }),
  ]
  expect(show(<WorkerInvoicesList invoices={invoices} newestFirst />).cards).toEqual([
    expect.stringMatching(
      /^<hourglass-clock>.*Pro-formafactuur F-3.*€ 1\.234,50<file-pdf>Bestand: In de wachtrij(<[^>]*>)?$/,
    ),
    expect.stringMatching(/Ontvangen van de kandidaat.*<house-user>De Linde<ban>Betaald: Nee/),
    expect.stringMatching(/Bram BosFactuur F-1.*Vlot<check-circle>Betaald: Ja/),
  ])
  // The uploaded invoice is worded for the one who sent it when a worker looks.
  expect(show(<WorkerInvoicesList invoices={invoices} />, 'Worker').cards).toContainEqual(
    expect.stringMatching(/Door jou gestuurd/),
  )
})
