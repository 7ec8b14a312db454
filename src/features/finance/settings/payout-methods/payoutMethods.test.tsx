// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { renderForUser } from '@/domain/display/testSurroundings'
import { payoutMethod } from '@/domain/rates/fixtures'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import type { TestRecords } from '@/domain/store/testStore'
import { EndOfSelfBillingNotice } from './EndOfSelfBillingNotice'
import { PayoutMethodForm } from './PayoutMethodForm'
import { PayoutMethodUsage } from './PayoutMethodUsage'

// The stubbed fetch and the tenant prefix are global, so without this they would carry over into
// the next test.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * Renders the form for the fixture method with the given fields laid over it. Each call has a
 * QueryClient of its own, so an answer cached for one form can't reach the next, which the test
 * with several forms relies on.
 */
const show = (
  fields: Partial<PayoutMethod>,
  invoiceMethodIds: number[] = [],
  shifts: TestRecords['shifts'] = [],
) =>
  renderForUser(
    <QueryClientProvider client={new QueryClient()}>
      <PayoutMethodForm payoutMethod={{ ...payoutMethod, ...fields }} />
    </QueryClientProvider>,
    {
      ...{ tenantSettings: [], roles: [], shifts },
      invoiceMethods: invoiceMethodIds.map((id) => ({ id, title: `Facturen ${id}` })),
    },
  )
/**
 * The awaited act lets React handle the updates that follow the click before the test goes on.
 */
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })))

// High is the one rate that gives no warning, and a missing rate warns just as Low does. Without
// the cashier nothing is asked, and the switch for location is disabled.
test.each<[fields: Partial<PayoutMethod>, asksVatRate: boolean, warns: boolean, groupsFreely: boolean]>([
  [{ tenant_is_cashier: true, vat_rate_for_client: 'High' }, true, false, true],
  [{ tenant_is_cashier: true, vat_rate_for_client: 'Low' }, true, true, true],
  [{ tenant_is_cashier: true }, true, true, true],
  [{ tenant_is_cashier: false }, false, false, false],
])('with %j the VAT rate is asked: %s, with a warning: %s; grouping by location is free: %s', (...row) => {
  const [fields, asksVatRate, warns, groupsFreely] = row
  show({ ...fields, adapter: 'SelfBilling' })
  expect(screen.queryByText('Btw-tarief voor de klant') !== null).toBe(asksVatRate)
  expect(screen.queryByText('[vat-rate-for-client.warning]') !== null).toBe(warns)
  expect(screen.getByRole('switch', { name: /locatie/ })).toHaveProperty('disabled', !groupsFreely)
})

// Undefined stands for no save at all: with methods 6 and 7 the new fee starts with null, nothing
// is sent, and sent[0] doesn't exist. With 6 alone it is filled in and goes out.
test.each([
  { methodIds: [6], charged: [6] },
  { methodIds: [6, 7], charged: undefined },
])('a new fee with invoice methods $methodIds is saved with $charged', async ({ methodIds, charged }) => {
  const sent: PayoutMethod[] = []
  // A request with an undefined body makes JSON.parse throw before the push, so plain reads don't
  // end up in the list.
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    return new Response('{}')
  })
  setTenantUrlPrefix(1)
  show({}, methodIds)
  await press('[add]')
  await press('[submit]')
  // a fee without a method is never charged, so it has to be chosen first
  expect(sent[0]?.payout_fees.map((fee) => fee.invoice_method_id)).toEqual(charged)
})

test('Enter takes over one of several fees: the others would be saved half-filled', async () => {
  const fetch = vi.fn(async (_url: string, _options: RequestInit) => new Response('{}'))
  vi.stubGlobal('fetch', fetch)
  setTenantUrlPrefix(1)
  // With one invoice method the added fees have theirs filled in. The test above shows that such a
  // fee can be saved, so when nothing is sent here it is due to Enter and not to a missing method.
  show({}, [6])
  await press('[add]')
  await press('[add]')
  await userEvent.type(screen.getAllByLabelText('Titel')[1]!, 'Snel betaald{Enter}')
  // Reads are left out of account; a call with another method would be a save.
  expect(fetch.mock.calls.filter(([, { method }]) => method !== 'GET')).toEqual([])
})

test('work that was booked keeps the kind of employment of its payout method', async () => {
  const findChoice = () => screen.queryByRole('combobox', { name: 'Arbeidsrelatie' })
  // A shift in the store settles it at once, so the choice is gone right after rendering, without
  // a stubbed answer.
  show({}, [], [{ id: 1, payout_method_id: payoutMethod.id }])
  expect(findChoice()).toBeNull()

  // the store lacks earlier shifts
  const earlier = { total: 3 }
  // The total is looked up at each request, so changing the object further on changes the next
  // answer.
  vi.stubGlobal('fetch', async () => Response.json({ data: [], meta: { pagination: earlier } }))
  setTenantUrlPrefix(1)
  // This shift belongs to another method, so it is the total of 3 from the server that has to show
  // the use.
  show({}, [], [{ id: 1, payout_method_id: payoutMethod.id + 1 }])
  // beside what another adapter does to it
  await waitFor(() => expect(screen.getAllByText('[in-use]')).toHaveLength(2))
  expect(findChoice()).toBeNull()
  earlier.total = 0
  // With a total of 0 the choice does come, but not before the answer is in: until then the use is
  // unknown and the kind stays fixed.
  show({})
  expect(findChoice()).toBeNull()
  await waitFor(() => expect(findChoice()).toBeTruthy())
})

test('the last method with self-billing says what goes with it', async () => {
  const user = userEvent.setup()
  // No other payout methods are given to the store, so the chosen adapter alone decides. As long
  // as it is still SelfBilling nothing ends; picking another one brings up the notice.
  show({ adapter: 'SelfBilling' })
  expect(screen.queryByText('[ends-self-billing]')).toBeNull()
  await user.click(screen.getByRole('combobox', { name: 'Koppeling' }))
  await user.click(await screen.findByRole('option', { name: 'Easyflex' }))
  expect(screen.getByText('[ends-self-billing]')).toBeTruthy()
})

// Without a newAdapter, as on deletion, the other method is what counts. In the last row there is
// no self-billing to lose, so nothing is told.
test.each([
  { adapter: 'SelfBilling', other: 'Easyflex', isTold: true },
  { adapter: 'SelfBilling', other: 'SelfBilling', isTold: false },
  { adapter: 'Easyflex', other: 'Easyflex', isTold: false },
] as const)('who deletes a method of $adapter beside one of $other is told so: $isTold', (one) => {
  const method = { ...payoutMethod, adapter: one.adapter }
  // The method itself is among the records too. The notice has to skip it by its id, or the first
  // row would find self-billing still in place.
  const payoutMethods = [method, { ...method, id: method.id + 1, adapter: one.other }]
  renderForUser(<EndOfSelfBillingNotice payoutMethod={method} />, { payoutMethods })
  expect(screen.queryByText('[ends-self-billing]') !== null).toBe(one.isTold)
})

test('a method can be deleted once it is known which work can no longer be paid out then', async () => {
  const reads: string[] = []
  // The first read fails and the next ones find 3 shifts, so one test goes through loading,
  // failure and success. The address is decoded to let the filter be matched as plain text.
  vi.stubGlobal('fetch', async (url: string) => {
    reads.push(decodeURIComponent(url))
    if (reads.length === 1) return new Response('{}', { status: 500 })
    return Response.json({ data: [], meta: { pagination: { total: 3 } } })
  })
  setTenantUrlPrefix(1)
  renderForUser(
    <QueryClientProvider client={new QueryClient()}>
      <PayoutMethodUsage id={7}>
        <button type="button">Verwijder</button>
      </PayoutMethodUsage>
    </QueryClientProvider>,
    { tenantSettings: [] },
  )
  // The button stands for the question about deleting. It has to stay away both while loading and
  // after the failure, and come with the warning once the retry succeeds.
  const findQuestion = () => screen.queryByRole('button', { name: 'Verwijder' })
  expect(findQuestion()).toBeNull()
  const retry = await screen.findByRole('button', { name: 'Probeer opnieuw' })
  expect(findQuestion()).toBeNull()
  fireEvent.click(retry)
  expect(await screen.findByText('[usage_plural]')).toBeTruthy()
  expect(findQuestion()).toBeTruthy()
  expect(reads.at(-1)).toMatch(/shifts.*payout_method_id.*7/)
})
