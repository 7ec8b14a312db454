import { useRef } from 'react'
import { useSyncResource } from '@/core/store/readers'
import { useChange } from '@/core/util/useChange'
import type { LaborRelation, VatRate } from '@/domain/records/enumKeys'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { isBilledAtWorkerVat, type VatTerms } from '../vat'

type Relation = LaborRelation | null | undefined

/** How work is taxed of which only the labour relation is known, and not yet the payout method. */
export function useVatTerms(laborRelation: Relation): VatTerms | undefined {
  const billedMethod = useSyncResource('payoutMethods').find(
    (method) => method.labor_relation === laborRelation && isBilledAtWorkerVat(method),
  )
  return billedMethod ?? (laborRelation ? { labor_relation: laborRelation } : undefined)
}

/** Wages have no VAT, and the self-employed do. On a change and back, each finds the chosen rate again. */
export function useVatRateOfRelation(laborRelation: Relation): void {
  const [vatRate, setVatRate] = useFieldValue<VatRate | null>('vat_rate')
  const otherVatRate = useRef<VatRate | null>(null)
  useChange(laborRelation === 'Salaried', () => {
    const next = otherVatRate.current
    otherVatRate.current = vatRate ?? null
    if (next !== otherVatRate.current) setVatRate(next)
  })
}
