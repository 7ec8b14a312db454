import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useChange } from '@/core/util/useChange'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import type { MarginFormula } from '@/domain/records/rates'
import { findById } from '../worker/agreements'
import { isPayoutRuledOut, noPayout } from './payoutOfRelation'
import {
  isPricedAnew,
  isSameRate,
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
  shiftData: ShiftRateFieldsData,
  { fields, write }: RateFieldValues,
  { resources, attempt }: Pick<LinkedRates, 'resources'> & { attempt: (change: () => void) => void },
): void {
  const [before, setBefore] = useState<Record<'typed' | 'replacedBy', RateFields['client_rate']>>()
  const formulaId = marginFormula?.id
  const followFormula = () => {
    const { worker_rate, client_rate } = fields
    if (!marginFormula || typeof worker_rate !== 'number') return
    const typed = before && client_rate === before.replacedBy ? before.typed : client_rate
    attempt(() => {
      const rates = { client_rate: typed, ...linkWorkerRate(worker_rate, { marginFormula, resources }) }
      write(rates)
      setBefore({ typed, replacedBy: rates.client_rate })
    })
  }
  // a row that is copied to another day comes with the formula of the first
  useChange(formulaId, followFormula, (!shiftData.exists && fields.margin_formula_id) || formulaId)
  // a colleague may change the formula itself: a price that was stored stays, one that is new here follows
  const link = useSteadyValue([
    marginFormula?.source_rate,
    marginFormula?.configuration.client_rate_components,
  ])
  const stored = useRef(shiftData)
  useChange(link, () => {
    const { exists, worker_rate, client_rate } = stored.current
    const isStored =
      isSameRate(fields.worker_rate, worker_rate) && isSameRate(fields.client_rate, client_rate)
    if (!exists || !isStored) followFormula()
  })
  // after that: the fields get what a colleague stores a moment later than the shift
  useEffect(() => {
    stored.current = shiftData
  }, [shiftData])
}

/** A payout method goes with the labour relation that rules it out, and comes back with its own. */
export function usePayoutOfRelation(
  shiftData: ShiftRateFieldsData,
  { fields, write }: RateFieldValues,
  payoutMethods: readonly PayoutMethod[],
): void {
  const [ruledOut, setRuledOut] = useState<Pick<RateFields, 'payout_method_id' | 'worker_vat_rate'>>()
  const { labor_relation } = shiftData
  const { payout_method_id, worker_vat_rate } = fields
  // also in a row that is added later, and starts with what its flow says
  const isRuledOut = isPricedAnew(shiftData) && isPayoutRuledOut(fields, labor_relation, payoutMethods)
  const letGo = useEffectEvent(() => {
    write(noPayout)
    setRuledOut({ payout_method_id, worker_vat_rate })
  })
  useEffect(() => {
    if (isRuledOut) letGo()
  }, [isRuledOut])
  useChange(labor_relation, () => {
    const method = findById(payoutMethods, payout_method_id)
    const earlierMethod = findById(payoutMethods, ruledOut?.payout_method_id)
    const isBack = !method && earlierMethod && earlierMethod.labor_relation === labor_relation
    if (isBack && isPricedAnew(shiftData)) write({ ...ruledOut })
  })

  const [otherVatRate, setOtherVatRate] = useState<RateFields['worker_vat_rate']>(null)
  // without a payout method, with which the VAT rate goes or stays: wages have none, and the self-employed find
  // their own again
  useChange(labor_relation === 'Salaried', () => {
    const chosen = worker_vat_rate ?? null
    if (payout_method_id || !shiftData.exists || !isPricedAnew(shiftData) || chosen === otherVatRate) return
    write({ worker_vat_rate: otherVatRate })
    setOtherVatRate(chosen)
  })
}
