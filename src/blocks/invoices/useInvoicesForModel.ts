import { filterFromObject } from '@/core/filter/query'
import { toModelClass } from '@/domain/documents/modelClass'
import { useInvoiceRecipients } from '@/domain/finance/useInvoiceRecipients'
import { useSelfBillingSettings } from '@/domain/finance/useSelfBillingSettings'
import type { Invoice, WorkerInvoice } from '@/domain/records/finance'
import type { Client, Location, Worker } from '@/domain/records/people'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'

/** Whose invoices: one of these. */
export interface InvoicedModel {
  client?: Pick<Client, 'id'>
  location?: Pick<Location, 'id' | 'client_id'>
  worker?: Worker
}

const payableBy = (model: 'Client' | 'Worker', id: number) => ({
  payable_by_type: toModelClass(model),
  payable_by_id: id,
})

/** All at once: a client with many locations gets thousands a year, and the newest would be missing. */
const pageSize = 10_000_000

/** The invoices of a client, a location or a worker, of the kinds that the agency's methods make or have made. */
export function useInvoicesForModel({ client, location, worker }: InvoicedModel) {
  const { clientReceivesInvoices, workerReceivesInvoices } = useInvoiceRecipients()
  const { clientReceivesWorkerInvoices } = useSelfBillingSettings()
  const makesInvoices = worker ? workerReceivesInvoices : clientReceivesInvoices
  const makesWorkerInvoices = Boolean(worker || clientReceivesWorkerInvoices)
  const invoices = useUpToDateApiQuery<Invoice>(
    '/resources/invoices',
    {
      include: ['payableBy'],
      filter: filterFromObject({
        ...(location && { location_id: location.id, ...payableBy('Client', location.client_id) }),
        ...(worker && payableBy('Worker', worker.id)),
        ...(client && payableBy('Client', client.id)),
      }),
      pageSize,
    },
    ['invoices'],
    { isSilent: !makesInvoices },
  )
  const workerInvoices = useUpToDateApiQuery<WorkerInvoice>(
    '/resources/worker_invoices',
    {
      include: ['worker.user', 'client', 'location'],
      filter: filterFromObject({
        ...(location && { location_id: location.id }),
        ...(worker && { worker_id: worker.id }),
        ...(client && { payable_by: 'Client', client_id: client.id }),
      }),
      pageSize,
    },
    ['workerInvoices'],
    { isSilent: !makesWorkerInvoices },
  )

  async function refetch() {
    await Promise.all([invoices.refetch(), workerInvoices.refetch()])
  }

  return {
    isFetching: invoices.isFetching || workerInvoices.isFetching,
    invoices: invoices.records,
    invoicesError: invoices.error,
    // those that were made before the agency chose otherwise may still have to be paid
    invoicesEnabled: makesInvoices || Boolean(invoices.records?.length),
    workerInvoices: workerInvoices.records,
    workerInvoicesError: workerInvoices.error,
    workerInvoicesEnabled:
      makesWorkerInvoices ||
      Boolean(workerInvoices.records?.some(({ payable_by }) => payable_by === 'Client')),
    refetch,
  }
}
