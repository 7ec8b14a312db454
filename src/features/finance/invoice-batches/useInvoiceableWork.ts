import { keyBy, uniqBy } from 'es-toolkit'
import { useMemo } from 'react'
import { useThisMinute } from '@/core/dates/useToday'
import { useSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { findInvoiceMethod } from '@/domain/finance/invoiceMethod'
import type { Fee } from '@/domain/records/finance'
import type { Declaration } from '@/domain/records/shifts'
import { useEnrichedModels } from '@/domain/store/enrichedModels'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { useRefreshPageAction } from '@/shell/page/useRefreshPageAction'
import { withoutMethod } from './invoiceable'

const withLines = { include: ['components', 'shift'] }
const noDeclarations: Declaration[] = []
const noFees: Fee[] = []

/** What the conditions of a method look at. */
const relations = {
  client: 'clients',
  location: 'locations',
  role: 'roles',
  worker: 'workers',
  job: 'jobs',
  shift_type: 'shiftTypes',
  flow_configuration: 'flowConfigurations',
} as const

/** Hours that were worked before there was a method, or whose method is gone, go by the one that fits. */
function useSettledMethods(declarations: readonly Declaration[]): Declaration[] {
  const methods = useSyncResource('invoiceMethods')
  const homeless = useMemo(() => {
    const hasMethod = new Set(methods.map(({ id }) => id))
    const shifts = compact(declarations.map(({ shift }) => shift))
    return uniqBy(
      shifts.filter(({ invoice_method_id }) => !hasMethod.has(invoice_method_id ?? withoutMethod)),
      ({ id }) => id,
    )
  }, [declarations, methods])
  const joined = useEnrichedModels(homeless, relations, false)
  return useMemo(() => {
    const joinedById = keyBy(joined, ({ id }) => id)
    return declarations.map((declaration) => {
      const { shift } = declaration
      const found = shift && joinedById[shift.id]
      if (!found) return declaration
      const invoice_method_id = findInvoiceMethod(methods, found)?.id ?? withoutMethod
      return { ...declaration, shift: { ...shift, invoice_method_id } }
    })
  }, [declarations, methods, joined])
}

/** All hours and fees that wait for an invoice; follows what others approve, and the page's refresh. */
export function useInvoiceableWork() {
  const declarations = useUpToDateApiQuery<Declaration>(
    '/compositions/declarations/invoiceable_declarations',
    withLines,
    ['declarations', 'shifts'],
  )
  const fees = useUpToDateApiQuery<Fee>(
    '/compositions/fees/invoiceable_fees',
    {},
    // nobody tells of fees, but a batch mostly takes hours too
    ['fees', 'declarations'],
    { moment: useThisMinute() },
  )
  const refetch = () => Promise.all([declarations.refetch(), fees.refetch()])
  useRefreshPageAction(refetch)
  return {
    declarations: useSettledMethods(declarations.records ?? noDeclarations),
    fees: fees.records ?? noFees,
    // what was kept of an earlier visit may have been invoiced since
    isRead: declarations.isFresh && fees.isFresh,
    isFetching: declarations.isFetching || fees.isFetching,
    error: declarations.error ?? fees.error,
    refetch,
    feesQuery: { isFetching: fees.isFetching, refetch: fees.refetch },
  }
}
