// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import type { PageDefinition } from '@/core/routes/definition'
import { RoutesContext } from '@/core/routes/RoutesProvider'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { WorkerInvoice } from '@/domain/records/finance'
import { WorkerInvoiceDetails } from './WorkerInvoiceDetails'

/**
 * Holds just a few fields of an invoice, hence the cast; the batch with id 8 is what the test
 * looks for.
 */
const invoice = {
  ...{ id: 1, worker_id: 5, invoice_number: 'W5-1', payable_by: 'Tenant', paid_at: '2026-03-06 10:00:00' },
  bank_transaction_batch: { id: 8, type: 'SepaBatch' },
} as unknown as WorkerInvoice

/**
 * The path comes from the same route helper with :id in place of a number, so the test doesn't
 * spell it out itself.
 */
const batchPage = {
  key: 'show',
  path: staffRoutes.administration.bankTransactionBatches.show(':id'),
} as PageDefinition

// The invoice is the same in both rows; whether the batch becomes a link depends on the routes in
// the context.
test.each([
  ['leads to its page', [batchPage], true],
  ['is only named where self-billing has ended, and its page with it', [], false],
])('the batch that an invoice was paid with %s', (_, flatRoutes, isLink) => {
  renderForUser(
    <RoutesContext value={{ routes: flatRoutes, flatRoutes }}>
      <WorkerInvoiceDetails invoice={invoice} />
    </RoutesContext>,
    { workers: [], clients: [], locations: [], users: [], payoutMethods: [], roles: [] },
  )
  // getByText throws when #8 is missing, so the row without a link also proves that the batch is
  // named.
  expect(screen.getByText(/#8/).closest('a') !== null).toBe(isLink)
})
