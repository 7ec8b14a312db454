import { isEmptyObject, isEqual } from 'es-toolkit'
import { compact } from '@/core/util/lists'
import type { AdditionalRates, MarginFormula, SalaryHouseVersion } from '@/domain/records/rates'
import type { Placement, Shift } from '@/domain/records/shifts'
import type { Money } from '@/domain/records/values'
import type { ClientRate } from '../client/clientRate'
import { applySimpleMarginFormula, reverseSimpleMarginFormula } from '../client/simpleMargin'
import type { ResourceLists } from '../types'
import type { WorkerRate } from '../worker/workerRate'

/** The fields of a shift's form that hold its prices and where these come from. */
export const rateFieldNames = [
  'worker_rate',
  'worker_vat_rate',
  'worker_additional_rates',
  'client_rate',
  'client_rate_includes_vat',
  'client_additional_rates',
  'margin_formula_id',
  'payout_method_id',
  'worker_rate_agreement_id',
  'salary_house_id',
  'client_rate_agreement_id',
  'client_salary_house_id',
] as const

export type RateFields = Pick<Shift, (typeof rateFieldNames)[number]>

/** The shift that a row of a form is about, whether it is stored or not. */
export interface ShiftRateFieldsData extends Omit<Shift, 'placement'> {
  exists: boolean
  placement?: Placement | null
}

export interface CalculatedRates {
  workerRate: WorkerRate
  clientRate: ClientRate
  /** A booking isn't paid out in another way, though that is what is agreed by now. */
  keepsPayout?: boolean
}

export const toRateFields = ({ workerRate, clientRate }: CalculatedRates): RateFields => ({
  worker_rate: workerRate.baseRate,
  worker_vat_rate: workerRate.vatRate,
  worker_additional_rates: workerRate.additionalRates ?? null,
  client_rate: clientRate.baseRate,
  client_rate_includes_vat: clientRate.rateIncludesVat,
  client_additional_rates: clientRate.additionalRates ?? null,
  margin_formula_id: clientRate.marginFormula.id,
  payout_method_id: workerRate.payoutMethod.id,
  worker_rate_agreement_id: workerRate.workerRateAgreement?.id ?? null,
  salary_house_id: workerRate.salaryHouse?.id ?? null,
  client_rate_agreement_id: clientRate.clientRateAgreement?.id ?? null,
  client_salary_house_id: clientRate.salaryHouse?.id ?? null,
})

const readRate = (value: unknown) => (isEmptyObject(value) ? null : (value ?? null))

/** Whether a rate field has the same value; without additional rates it holds nothing, or a list of none. */
export const isSameRate = (one: unknown, other: unknown): boolean => isEqual(readRate(one), readRate(other))

/** The additional rates that can be set: those of the surcharges, or before a calculation those that are. */
export function listAdditionalRateKeys(
  calculated: { salaryHouseVersion?: SalaryHouseVersion } | undefined,
  stored: AdditionalRates | null | undefined,
): string[] {
  if (!calculated) return Object.keys(stored ?? {})
  const surcharges = calculated.salaryHouseVersion?.surcharges ?? []
  const keys = surcharges.flatMap((rule) => [rule.additional_rate_key, rule.on_call_additional_rate_key])
  return [...new Set(compact(keys))]
}

export interface LinkedRates {
  marginFormula: MarginFormula | undefined
  resources: ResourceLists<'costComponents'>
}

/** What follows from a rate that someone types; a formula on the worker's rate links the two. */
export const linkWorkerRate = (
  workerRate: Money,
  { marginFormula, resources }: LinkedRates,
): Partial<RateFields> => ({
  worker_rate: workerRate,
  ...(marginFormula?.source_rate === 'WorkerRate' && {
    client_rate: applySimpleMarginFormula({ marginFormula, workerRate, resources }),
  }),
})

/** Of linked rates it is the worker's that counts, so the client's is what comes nearest to the typed one. */
export const linkClientRate = (clientRate: Money, link: LinkedRates): Partial<RateFields> => {
  const { marginFormula, resources } = link
  if (marginFormula?.source_rate !== 'WorkerRate') return { client_rate: clientRate }
  return linkWorkerRate(reverseSimpleMarginFormula({ marginFormula, clientRate, resources }), link)
}

/** Whether someone chose another rate than was calculated or stored. */
export const isRateDirty = (
  value: Money | null | undefined,
  calculated: Money | undefined,
  stored: Money | null | undefined,
): boolean => {
  const reference = calculated ?? stored
  return !!reference && value !== reference
}

/** Rates can still follow the rules while nobody is booked. */
export const isPricedAnew = ({ exists, status }: Pick<ShiftRateFieldsData, 'exists' | 'status'>): boolean =>
  !exists || status === 'Open'
