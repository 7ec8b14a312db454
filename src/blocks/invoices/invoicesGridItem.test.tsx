// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { screen, waitFor } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import type { UserType } from '@/core/auth/user'
import { toApiDate } from '@/core/dates/parse'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import type { LaborRelation } from '@/domain/records/enumKeys'
import type { Worker } from '@/domain/records/people'
import { createTestStore, type TestRecords } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { InvoicesGridItem } from './InvoicesGridItem'
import type { InvoicedModel } from './useInvoicesForModel'

afterEach(() => setTenantUrlPrefix(null))

/**
 * Describes the surroundings of one case; the test turns it into store records and answers of
 * fetch. An empty object means no invoice method, no payout method and empty answers.
 */
interface Agency {
  invoices?: boolean
  selfBilling?: 'TenantPays' | 'ClientPays'
  /** Workers who don't want it send invoices of their own. */
  isOptional?: boolean
  /**
   * Left out, no tenant setting is stored at all, which differs from a setting with an empty list.
   */
  laborRelations?: LaborRelation[]
  shifts?: TestRecords['shifts']
  /** Of a worker, to a client. */
  earlierInvoice?: object
  /** How many come before the client's newest one. */
  olderInvoices?: number
  /**
   * Makes every request fail with status 500.
   */
  isDown?: boolean
}

/**
 * worker(false) is self-employed and not self-billed; worker(false, false) is an employee.
 */
const worker = (self_billing_is_enabled: boolean, is_self_employed = true) =>
  ({ id: 5, self_billing_is_enabled, is_self_employed }) as Worker

/** One of today after others of long ago, as the platform keeps them. */
const listInvoices = (older: number) =>
  Array.from({ length: older + 1 }, (_, index) => {
    // Today's invoice comes last: with older = 2, ids 1 and 2 are of 2020 and id 3 is of today. A
    // read that stops too early therefore misses just the one that matters.
    const invoice_date = index < older ? '2020-01-06' : toApiDate('Today')
    return { type: 'invoices', id: index + 1, attributes: { invoice_number: `F-${index}`, invoice_date } }
  })

/**
 * Invoices to clients plus self-billing that clients pay for and workers may leave; cases spread
 * it and change one field.
 */
const all = { invoices: true, selfBilling: 'ClientPays', isOptional: true } as const

// The cards are named in their order on the page, the patterns in the sorted order of the
// addresses. Each case expects two reads, one per kind of invoice, even where a card stays away:
// whether a kind is enabled can also depend on what is found.
test.each<[string, UserType, InvoicedModel, Agency, cards: string[], asked: RegExp[]]>([
  ['a worker', 'Staff', { worker: worker(true) }, {}, ['worker-invoices'], [/payable_by_type/, /worker_id/]],
  [
    'a worker with invoices of their own',
    'Worker',
    { worker: worker(false) },
    all,
    ['worker-invoices', 'worker-pro-forma-invoices', 'invoices'],
    [/payable_by_type.*Worker.*payable_by_id.*5/, /worker_id.*5/],
  ],
  [
    'an employee',
    'Worker',
    { worker: worker(false, false) },
    all,
    ['worker-invoices', 'invoices'],
    [/payable_by_type/, /worker_id/],
  ],
  [
    'an employee with freelance work',
    'Worker',
    { worker: worker(false, false) },
    { ...all, shifts: [{ id: 1, status: 'Booked', worker_id: 5, payout_method_id: 1 }] },
    ['worker-invoices', 'worker-pro-forma-invoices', 'invoices'],
    [/payable_by_type/, /worker_id/],
  ],
  [
    'a new worker of an agency without employees',
    'Worker',
    { worker: worker(false, false) },
    { ...all, laborRelations: ['SelfEmployed'] },
    ['worker-invoices', 'worker-pro-forma-invoices', 'invoices'],
    [/payable_by_type/, /worker_id/],
  ],
  [
    'a worker who opted out before it was for everybody',
    'Worker',
    { worker: worker(false) },
    { ...all, isOptional: false },
    ['worker-invoices', 'invoices'],
    [/payable_by_type/, /worker_id/],
  ],
  [
    'a client of an agency that pays its workers',
    'Client',
    { client: { id: 7 } },
    { ...all, selfBilling: 'TenantPays' },
    ['invoices'],
    [/payable_by_id.*7/, /client_id.*7/],
  ],
  [
    'a client with many locations, the newest after thousands of others',
    'Client',
    { client: { id: 7 } },
    { invoices: true, olderInvoices: 6000 },
    ['invoices'],
    [/payable_by_id.*7/, /client_id.*7/],
  ],
  [
    'a client of an agency that invoices elsewhere',
    'Client',
    { client: { id: 7 } },
    {},
    [],
    [/payable_by_id.*7/, /client_id.*7/],
  ],
  [
    'a client of such an agency while they can’t be read',
    'Client',
    { client: { id: 7 } },
    { isDown: true },
    [],
    [/payable_by_id.*7/, /client_id.*7/],
  ],
  [
    'a client who still has to pay a worker of an agency that pays its workers by now',
    'Client',
    { client: { id: 7 } },
    { earlierInvoice: { payable_by: 'Client', invoice_number: 'W9-1', invoice_date: '2026-12-01' } },
    ['worker-invoices'],
    [/payable_by_id.*7/, /client_id.*7/],
  ],
  [
    'a worker who was paid too much',
    'Worker',
    { worker: worker(true) },
    { earlierInvoice: { invoice_number: 'W5-2', invoice_date: '2026-12-01', total_amount: -40 } },
    ['worker-invoices'],
    [/payable_by_type/, /worker_id/],
  ],
  [
    'a location',
    'Staff',
    { location: { id: 3, client_id: 7 } },
    all,
    ['worker-invoices', 'invoices'],
    [/location_id.*3.*payable_by_id.*7/, /location_id.*3/],
  ],
])('the invoices of %s', async (_name, type, model, agency, cards, asked) => {
  const { invoices, selfBilling, isOptional, shifts = [], earlierInvoice, olderInvoices, isDown } = agency
  // Renamed to the key of the settings record, so it can be put there in shorthand below.
  const { laborRelations: labor_relations } = agency
  const reads: string[] = []
  vi.stubGlobal('fetch', async (url: string) => {
    // Noted before any answer is chosen, so failed requests count too. Decoding lets the patterns
    // match plain brackets and names.
    reads.push(decodeURIComponent(url))
    if (isDown) return new Response('', { status: 500 })
    if (olderInvoices && url.includes('/resources/invoices')) {
      // Keeps to the page size asked for. With 6000 older invoices a size of 1000 would return
      // only those of 2020, while 6001 or more includes today's. Without a size, Number(null) is
      // 0, which becomes undefined, and slice returns them all.
      const size = Number(new URL(url).searchParams.get('page[size]')) || undefined
      return Response.json({ data: listInvoices(olderInvoices).slice(0, size) })
    }
    // An earlier invoice is returned only for worker invoices; every other read finds an empty
    // list.
    const isFound = earlierInvoice && url.includes('/worker_invoices')
    return Response.json({
      data: isFound ? [{ type: 'worker_invoices', id: 9, attributes: earlierInvoice }] : [],
    })
  })
  setTenantUrlPrefix(1)
  // The payout method has id 1, the one that the booked shift of the freelance case refers to.
  // Whether it exists, who is cashier and whether workers may opt out follow from the agency of
  // the case.
  const { wrapper: Store } = createTestStore(
    {
      invoiceMethods: invoices ? [{ id: 1, adapter: 'Dovrania' }] : [],
      costComponents: [{ id: 1, payable_by: 'Client' }],
      payoutMethods: selfBilling
        ? [
            {
              ...{ id: 1, adapter: 'SelfBilling', labor_relation: 'SelfEmployed', payout_fees: [] },
              tenant_is_cashier: selfBilling === 'TenantPays',
              public_adapter_settings: { allow_opt_out: isOptional },
            },
          ]
        : [],
      ...{ shifts, workers: [], locations: [], roles: [] },
      tenantSettings: labor_relations ? [{ id: 1, type: 'Contract', settings: { labor_relations } }] : [],
    },
    { id: 1, type },
  )
  // A new QueryClient for each case keeps answers of an earlier one out of its cache.
  renderInTheme(
    <TenantContext value={{ tenant: { id: 1 } } as SelectedTenant}>
      <QueryClientProvider client={new QueryClient()}>
        <Store>
          <InvoicesGridItem {...model} />
        </Store>
      </QueryClientProvider>
    </TenantContext>,
  )
  // Cards are recognised by their label, which is the translation key in brackets: 'invoices' seen
  // by a client reads '[invoices.Client]'.
  const listCards = () => screen.queryAllByRole('region').map((card) => card.getAttribute('aria-label'))
  await waitFor(() => expect(listCards()).toEqual(cards.map((card) => `[${card}.${type}]`)))
  // An expectation of no cards already holds before anything is read, so these cases wait for the
  // text of the closing card: a retry after a failure, otherwise the notice that there are none.
  if (!cards.length) await screen.findByText(isDown ? '[retry]' : '[no-tenant-invoices]')
  // Requests may start in either order, so they are sorted before comparing. The lengths must
  // match as well: a third request would fail the case.
  await waitFor(() => expect(reads.sort()).toEqual(asked.map((address) => expect.stringMatching(address))))
  // who is only told of money to come would count on it
  expect(screen.queryAllByText('[worker-invoices.credits]')).toHaveLength(
    type === 'Worker' && earlierInvoice ? 1 : 0,
  )
  // Of the 6001 invoices only today's is listed, as the list opens at the current year and the
  // others are of 2020.
  if (olderInvoices) expect(await screen.findAllByRole('listitem')).toHaveLength(1)
  // Only staff looking at a worker may upload; the location case, also seen by staff, must lack
  // the button.
  expect(screen.queryAllByRole('button', { name: '[upload-worker-invoice]' })).toHaveLength(
    type === 'Staff' && model.worker ? 1 : 0,
  )
})
