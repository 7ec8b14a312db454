// @vitest-environment jsdom
import { renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'
import { createTestStore, type TestRecords } from '@/domain/store/testStore'
import { useInvoiceRecipients } from './useInvoiceRecipients'
import { useSelfBillingSettings } from './useSelfBillingSettings'

/**
 * Each call builds a store of its own, so no records carry over between two reads. The result is
 * that of the hook after its first render.
 */
const read = <Result>(useReader: () => Result, records: TestRecords) =>
  renderHook(useReader, { wrapper: createTestStore(records).wrapper }).result.current

test('the terms of all self-billing methods together', () => {
  // The one fee expected back: the Factoring fee beside it in `strict` is filtered out by
  // category.
  const fee = { fee_category: 'SelfBilling', value: 2 }
  const strict = {
    id: 1,
    adapter: 'SelfBilling',
    tenant_is_cashier: true,
    payout_fees: [fee, { fee_category: 'Factoring', value: 3 }],
    public_adapter_settings: { allow_opt_out: false },
  }
  // Its null `payout_fees` has to count as an empty list, and its opt-out alone makes `isOptIn`
  // true for the methods together.
  const free = { ...strict, id: 2, payout_fees: null, public_adapter_settings: { allow_opt_out: true } }
  // It keeps the fees of `strict` and has no tenant as cashier, so counting it by mistake would
  // list `fee` twice and turn `clientReceivesWorkerInvoices` true.
  const other = { ...strict, id: 3, adapter: 'Spreadsheet', tenant_is_cashier: false }
  expect(read(useSelfBillingSettings, { payoutMethods: [other] })).toEqual({ isEnabled: false })
  expect(read(useSelfBillingSettings, { payoutMethods: [strict, free, other] })).toEqual({
    isEnabled: true,
    isOptIn: true,
    workerCanOptInOrOut: false,
    fees: [fee],
    clientReceivesWorkerInvoices: false,
  })
})

// The first row has a component that the client pays but no Dovrania method, which leaves both
// flags false.
test.each([
  ['Spreadsheet', 'Client', false, false],
  ['Dovrania', 'Worker', true, false],
  ['Dovrania', 'Client', true, true],
])('with %s and lines for the %s', (adapter, payable_by, workerReceivesInvoices, clientReceivesInvoices) => {
  const records = { invoiceMethods: [{ id: 1, adapter }], costComponents: [{ id: 1, payable_by }] }
  expect(read(useInvoiceRecipients, records)).toEqual({ workerReceivesInvoices, clientReceivesInvoices })
})
