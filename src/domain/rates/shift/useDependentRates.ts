import { useEffect, useEffectEvent, useState } from 'react'
import { useChange } from '@/core/util/useChange'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import type { MarginFormula } from '@/domain/records/rates'
import { findById } from '../worker/agreements'
import {
  isPricedAnew,
  type LinkedRates,
  linkWorkerRate,
  type RateFields,
  type ShiftRateFieldsData,
} from './shiftRateFields'

interface RateFieldValues {
  fields: RateFields
  write: (changes: Partial<RateFields>) => void
}

/**
 * Another place, role or labour relation may bring another margin formula: what the client is shown is what will be
 * billed. A rate that was typed comes back with a formula that leaves it be.
 */
export function useClientRateOfFormula(
  marginFormula: MarginFormula | undefined,
  { fields, write }: RateFieldValues,
  { resources, attempt }: Pick<LinkedRates, 'resources'> & { attempt: (change: () => void) => void },
): void {
  const [before, setBefore] = useState<Record<'typed' | 'replacedBy', RateFields['client_rate']>>()
  useChange(marginFormula?.id, () => {
    const { worker_rate, client_rate } = fields
    if (!marginFormula || typeof worker_rate !== 'number') return
    const typed = before && client_rate === before.replacedBy ? before.typed : client_rate
    attempt(() => {
      const rates = { client_rate: typed, ...linkWorkerRate(worker_rate, { marginFormula, resources }) }
      write(rates)
      setBefore({ typed, replacedBy: rates.client_rate })
    })
  })
}

/**
 * A payout method that another labour relation rules out would leave nobody to book: agreements on other pay don't
 * count. It comes back with its relation.
 */
export function usePayoutOfRelation(
  shiftData: ShiftRateFieldsData,
  { fields, write }: RateFieldValues,
  payoutMethods: readonly PayoutMethod[],
): void {
  const [ruledOut, setRuledOut] = useState<Pick<RateFields, 'payout_method_id' | 'worker_vat_rate'>>()
  const { labor_relation } = shiftData
  const { payout_method_id, worker_vat_rate } = fields
  const method = findById(payoutMethods, payout_method_id)
  const isForOthers = Boolean(method && labor_relation && method.labor_relation !== labor_relation)
  // also in a row that is added later, and starts with what its flow says
  const isRuledOut = isForOthers && isPricedAnew(shiftData)
  const letGo = useEffectEvent(() => {
    write({ payout_method_id: null, worker_vat_rate: null })
    setRuledOut({ payout_method_id, worker_vat_rate })
  })
  useEffect(() => {
    if (isRuledOut) letGo()
  }, [isRuledOut])
  useChange(labor_relation, () => {
    const earlierMethod = findById(payoutMethods, ruledOut?.payout_method_id)
    const isBack = !method && earlierMethod && earlierMethod.labor_relation === labor_relation
    if (isBack && isPricedAnew(shiftData)) write({ ...ruledOut })
  })
}
