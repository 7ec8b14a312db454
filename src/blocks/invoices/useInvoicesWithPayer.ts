/*
 * Joins invoices with their location and role, then replaces `payable_by` on those that a worker
 * pays by the worker from the store. The result is memoised, so it is rebuilt only when the joined
 * invoices or the workers change.
 */
import { useMemo } from 'react'
import { useOptionalSyncResource } from '@/core/store/readers'
import { toModelClass } from '@/domain/documents/modelClass'
import type { Invoice } from '@/domain/records/finance'
import { useEnrichedModels } from '@/domain/store/enrichedModels'

const relations = { location: 'locations', role: 'roles' } as const

/** The invoices with their location and role; a worker who pays comes from the store, with a name. */
export function useInvoicesWithPayer(invoices: readonly Invoice[]) {
  const joined = useEnrichedModels(invoices, relations, false)
  const workers = useOptionalSyncResource('workers')
  return useMemo(() => {
    const workersById = new Map(workers.map((worker) => [worker.id, worker]))
    return joined.map((invoice) => {
      const isForWorker = invoice.payable_by_type === toModelClass('Worker')
      const worker = isForWorker ? workersById.get(invoice.payable_by_id) : undefined
      // An invoice that a client pays, or whose worker the store doesn't hold, passes through as
      // the same object.
      return worker ? { ...invoice, payable_by: worker } : invoice
    })
  }, [joined, workers])
}
