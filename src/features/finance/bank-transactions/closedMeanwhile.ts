/*
 * Finds out which invoices of the given transfers can no longer be paid, by reading them again by
 * id. An invoice counts as closed if it isn't returned or has a payment date.
 */
import { apiGetInParts } from '@/core/api/idParts'
import { filterFromObject } from '@/core/filter/query'
import type { Invoice, WorkerInvoice } from '@/domain/records/finance'
import type { SepaTransactionProposal } from './sepaProposals'

async function listClosed(uri: string, invoices: readonly (Invoice | WorkerInvoice)[]): Promise<string[]> {
  // Without ids there is nothing to ask, so no request is made.
  if (!invoices.length) return []
  const { records } = await apiGetInParts(uri, {
    filter: filterFromObject({ id: invoices.map(({ id }) => id) }),
    pageSize: 10_000,
  })
  // Collects the open ones rather than the paid ones, so that a deleted invoice, which isn't
  // returned, counts as closed too.
  const openIds = new Set(records.filter(({ paid_at }) => !paid_at).map(({ id }) => id))
  return invoices.filter(({ id }) => !openIds.has(id)).map(({ invoice_number }) => invoice_number)
}

/** The numbers of the invoices in these transfers that someone has settled or deleted since they were read. */
export async function listClosedMeanwhile(proposals: readonly SepaTransactionProposal[]): Promise<string[]> {
  // Both kinds are read at the same time, and worker invoices come first in the result.
  const numbers = await Promise.all([
    listClosed(
      '/resources/worker_invoices',
      proposals.flatMap(({ worker_invoices }) => worker_invoices),
    ),
    listClosed(
      '/resources/invoices',
      proposals.flatMap(({ invoices }) => invoices),
    ),
  ])
  return numbers.flat()
}
