import type { Fee } from '@/domain/records/finance'
import type { Declaration } from '@/domain/records/shifts'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { useRefreshPageAction } from '@/shell/page/useRefreshPageAction'

const withLines = { include: ['components', 'shift'] }
const noDeclarations: Declaration[] = []
const noFees: Fee[] = []

/** All hours and fees that wait for an invoice; follows what others approve, and the page's refresh. */
export function useInvoiceableWork() {
  const declarations = useUpToDateApiQuery<Declaration>(
    '/compositions/declarations/invoiceable_declarations',
    withLines,
    ['declarations', 'shifts'],
  )
  const fees = useUpToDateApiQuery<Fee>('/compositions/fees/invoiceable_fees', {}, ['fees'])
  const refetch = () => Promise.all([declarations.refetch(), fees.refetch()])
  useRefreshPageAction(refetch)
  return {
    declarations: declarations.records ?? noDeclarations,
    fees: fees.records ?? noFees,
    // what was kept of an earlier visit may have been invoiced since
    isRead: declarations.isFresh && fees.isFresh,
    isFetching: declarations.isFetching || fees.isFetching,
    error: declarations.error ?? fees.error,
    refetch,
    feesQuery: { isFetching: fees.isFetching, refetch: fees.refetch },
  }
}
