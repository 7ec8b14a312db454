import type { LaborRelation } from '@/domain/records/enumKeys'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import { findById } from '../worker/agreements'
import type { RateFields } from './shiftRateFields'

type Payout = Pick<RateFields, 'payout_method_id' | 'worker_vat_rate'>

/** What a shift holds instead of a payout that its labour relation rules out. */
export const noPayout: Payout = { payout_method_id: null, worker_vat_rate: null }

/**
 * Whether the shift is paid out in a way that another labour relation rules out. It would leave nobody to book:
 * agreements on other pay don't count.
 */
export function isPayoutRuledOut(
  { payout_method_id }: Partial<Payout>,
  laborRelation: LaborRelation | null | undefined,
  payoutMethods: readonly PayoutMethod[],
): boolean {
  const method = findById(payoutMethods, payout_method_id)
  return Boolean(method && laborRelation && method.labor_relation !== laborRelation)
}

/** As shifts are sent: clients choose a labour relation too, and see nothing of how workers are paid. */
export const withPayoutOfRelation = <Row extends Partial<Payout>>(
  rows: readonly Row[],
  laborRelation: LaborRelation | null | undefined,
  payoutMethods: readonly PayoutMethod[],
): Row[] =>
  rows.map((row) => (isPayoutRuledOut(row, laborRelation, payoutMethods) ? { ...row, ...noPayout } : row))
