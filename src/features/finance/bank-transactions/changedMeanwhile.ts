import { apiGetInParts } from '@/core/api/idParts'
import type { ModelRecord } from '@/core/api/jsonApi'
import { filterFromObject } from '@/core/filter/query'
import type { Invoice, WorkerInvoice } from '@/domain/records/finance'
import type { Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { readIban, type SepaTransactionProposal } from './sepaProposals'

/** Those of the invoices that are still there and unpaid, as they are now. */
async function readOpen(uri: string, invoices: readonly (Invoice | WorkerInvoice)[], include?: string[]) {
  if (!invoices.length) return new Map<RecordId, ModelRecord>()
  const { records } = await apiGetInParts(uri, {
    filter: filterFromObject({ id: invoices.map(({ id }) => id) }),
    include,
    pageSize: 10_000,
  })
  return new Map(records.filter(({ paid_at }) => !paid_at).map((invoice) => [invoice.id, invoice]))
}

/** Numbers of invoices that can't be paid as the user has seen it. */
interface ChangedMeanwhile {
  /** Someone has settled or deleted them. */
  closed: string[]
  /** They go to another account now. */
  moved: string[]
}

/** What has become of the invoices in these transfers since they were read. */
export async function listChangedMeanwhile(
  proposals: readonly SepaTransactionProposal[],
): Promise<ChangedMeanwhile> {
  const workerInvoices = proposals.flatMap(({ worker_invoices }) => worker_invoices)
  const invoices = proposals.flatMap((proposal) => proposal.invoices)
  const [openWorkerInvoices, openInvoices] = await Promise.all([
    readOpen('/resources/worker_invoices', workerInvoices, ['worker']),
    readOpen('/resources/invoices', invoices),
  ])
  const isMoved = (iban: string, { id }: WorkerInvoice) => {
    const worker: Worker | undefined = openWorkerInvoices.get(id)?.worker
    return worker && readIban(worker) !== iban
  }
  return {
    closed: [
      ...workerInvoices.filter(({ id }) => !openWorkerInvoices.has(id)),
      ...invoices.filter(({ id }) => !openInvoices.has(id)),
    ].map(({ invoice_number }) => invoice_number),
    moved: proposals.flatMap(({ iban, worker_invoices }) =>
      worker_invoices.filter((one) => isMoved(iban, one)).map(({ invoice_number }) => invoice_number),
    ),
  }
}
