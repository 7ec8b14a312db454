// @vitest-environment jsdom
import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import { getDefaultStore } from 'jotai'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { keyRecords } from '@/core/store/resource'
import { renderForUser } from '@/domain/display/testSurroundings'
import { worker } from '@/domain/rates/fixtures'
import { createTestStore } from '@/domain/store/testStore'
import { CompanyDetailsForm } from './CompanyDetailsForm'

// Takes away the fetch stub of the last test, also when that test fails.
afterEach(() => vi.unstubAllGlobals())

/**
 * Has no public_adapter_settings, so nothing in it offers a choice; the last test spreads its own
 * settings over it.
 */
const selfBilling = { id: 1, title: 'Facturen', adapter: 'SelfBilling', sort_order: 1 }

test.each([
  ['is asked for where the agency draws up the invoices', [selfBilling], '[chamber-of-commerce.needed]'],
  ['may be left out elsewhere', [], '[optional]'],
])("the number of a worker's company %s", (_, payoutMethods, text) => {
  const { container } = renderForUser(
    <CompanyDetailsForm worker={{ ...worker, is_self_employed: true }} redirectTo={null} />,
    { payoutMethods, tenantSettings: [] },
    { id: worker.user_id, type: 'Worker' },
  )
  // The label and the text beside it follow each other without a space in textContent. The text in
  // brackets is the key that the form asks for.
  expect(container.textContent).toContain(`KvK-nummer${text}`)
})

test('a worker reads the fees for invoices as they are charged', () => {
  // The fees differ in unit, and each unit picks its own sentence. The values differ in decimals:
  // 1.25 has to read 1,25% and 3 has to stay 3%.
  const fee = { fee_category: 'SelfBilling', unit: 'Invoice', value_type: 'Percentage' }
  const { container } = renderForUser(
    <CompanyDetailsForm worker={{ ...worker, is_self_employed: true }} redirectTo={null} />,
    {
      payoutMethods: [
        {
          ...selfBilling,
          payout_fees: [
            { ...fee, value: 1.25 },
            { ...fee, unit: 'Hour', value: 3 },
          ],
        },
      ],
      tenantSettings: [],
    },
    { id: worker.user_id, type: 'Worker' },
  )
  expect(container.textContent).toContain('1,25% van elke factuur')
  expect(container.textContent).toContain('3% van je uurtarief')
})

// Each row takes the choice away while the form is open: the first leaves no payout method at all,
// the second drops allow_opt_in_by_worker, so that only staff may still choose.
test.each([
  ['stops with it', []],
  ['keeps the choice to itself', [{ ...selfBilling, public_adapter_settings: { allow_opt_out: true } }]],
])('who has just chosen self-billing can still save once the agency %s', async (_, payoutMethods) => {
  // Collects what is sent, while the stubbed fetch lets every request succeed.
  const sent = vi.fn()
  setTenantUrlPrefix(1)
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent(JSON.parse(String(body)))
    return Response.json({})
  })
  // With both flags on, the worker may choose at first.
  const choice = { allow_opt_out: true, allow_opt_in_by_worker: true }
  const { atoms, wrapper: Store } = createTestStore(
    { payoutMethods: [{ ...selfBilling, public_adapter_settings: choice }], tenantSettings: [] },
    { id: worker.user_id, type: 'Worker' },
  )
  const freelancer = { ...worker, is_self_employed: true, iban: 'NL91ABNA0417164300' }
  renderForUser(
    <Store>
      <CompanyDetailsForm worker={freelancer} redirectTo={null} />
    </Store>,
  )
  // The last combobox is the choice of self-billing, and its first option is yes.
  fireEvent.click(screen.getAllByRole('combobox').at(-1)!)
  fireEvent.click(screen.getAllByRole('option')[0]!)
  // Throws when the field isn't there, so this checks that self-billing was really switched on.
  screen.getByLabelText('Begin van het factuurnummer')

  // Changes the payout methods in the store under the open form. Inside act, the form has been
  // drawn again before the next check.
  act(() => getDefaultStore().set(atoms.payoutMethods!, keyRecords(payoutMethods)))
  expect(screen.queryByLabelText('Begin van het factuurnummer')).toBeNull()
  fireEvent.click(screen.getAllByRole('button').at(-1)!)
  await waitFor(() => expect(sent).toHaveBeenCalledOnce())
  // The yes that was clicked has made way for the stored value. Had it stayed, the form would
  // still demand an invoice prefix in a field that is no longer shown.
  expect(sent.mock.lastCall?.[0]).toMatchObject({ self_billing_is_enabled: false })
})
