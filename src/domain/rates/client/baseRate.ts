import { ClientRateCalculationError } from '@/core/errors/coded'
import { roundToCents, sumRates } from '@/domain/rates/money'
import { getSurchargePeriods } from '@/domain/rates/surcharges/periods'
import type { ChosenRateAgreement, ClientRateResources, SurchargePeriod } from '@/domain/rates/types'
import type { Client, ClientRateAgreement, Worker } from '@/domain/records/people'
import type {
  AdditionalRates,
  MarginFormula,
  RateAgreement,
  SalaryHouse,
  SalaryHouseVersion,
} from '@/domain/records/rates'
import type { Placement, Shift } from '@/domain/records/shifts'
import type { Money } from '@/domain/records/values'
import { findSalaryHouse, getMomentOfRateCalculation } from '../rules/ruleChoice'
import {
  type AgreedRate,
  type AgreedRateFailure,
  getHouseOfAgreement,
  getHouseOfPlacement,
  getRateOfHouse,
  getVersionForShift,
  hasOwnRate,
  readAgreedRate,
} from '../worker/agreedRate'
import { findById, findClientRateAgreements } from '../worker/agreements'
import type { WorkerRate } from '../worker/workerRate'
import { calculateClientRateComponents, hasMediationOrCostsClientComponents } from './components'

export interface ClientRateInput {
  resources: ClientRateResources
  workerRate: WorkerRate
  /** With its flow configuration. */
  shift: Shift
  client?: Client | null
  worker?: Worker | null
  shiftIsAlreadyBooked?: boolean
  /** Its own rate goes before those of the agreements. */
  placement?: Pick<Placement, 'settings'> | null
}

/** What a client pays per hour before surcharges, and where that comes from. */
export interface ClientBaseRate {
  baseRate: Money
  baseRateBeforeMarginFormula: Money
  /** The rate is an amount including VAT. */
  rateIncludesVat: boolean
  /** Screens show the rate including VAT. */
  displayIncludingVat: boolean
  /** The client may see the worker's rate and the mediation. */
  mediationIsVisibleForClient: boolean
  marginFormula: MarginFormula

  // Only of a rate that was agreed with the client.
  /** The formula's mediation and costs come on top of the rate. */
  followsMarginFormula?: boolean
  additionalRates?: AdditionalRates | null
  /** Of the client's own salary house. */
  surchargePeriods?: readonly SurchargePeriod[]
  rateAgreement?: ChosenRateAgreement
  salaryHouse?: SalaryHouse
  salaryHouseVersion?: SalaryHouseVersion
  clientRateAgreement?: ClientRateAgreement
}

type ClientRateFailure = AgreedRateFailure | 'MissingClientRateAgreement'

type Fail = (reason: ClientRateFailure, tags?: string[]) => never

/** The records that decide on a client's rate. */
interface ClientTerms {
  agreement?: ClientRateAgreement
  salaryHouse?: SalaryHouse
  version?: SalaryHouseVersion
}

/** A booked shift is priced again when its formula adds mediation or costs. */
function shouldUseStoredRate(marginFormula: MarginFormula, input: ClientRateInput): boolean {
  const { shift, shiftIsAlreadyBooked, resources } = input
  return (
    getMomentOfRateCalculation(shift) === 'ShiftCreation' ||
    (!!shiftIsAlreadyBooked && !hasMediationOrCostsClientComponents(marginFormula, resources.costComponents))
  )
}

/** Whether the client pays what is agreed, whatever someone types: the formula then adds to the agreement. */
export const isClientRateFixed = (
  marginFormula: MarginFormula,
  shift: Pick<Shift, 'flow_configuration'>,
  costComponents: ClientRateResources['costComponents'],
): boolean =>
  marginFormula.source_rate === 'ClientRate' &&
  getMomentOfRateCalculation(shift) === 'Booking' &&
  hasMediationOrCostsClientComponents(marginFormula, costComponents)

function findAgreement(input: ClientRateInput, usesStoredRate: boolean): ClientRateAgreement | undefined {
  const { shift, client, worker, workerRate, shiftIsAlreadyBooked, resources } = input
  if (!usesStoredRate && client) {
    const laborRelation = workerRate.payoutMethod.labor_relation
    return findClientRateAgreements({ shift, client, worker, laborRelation, resources })[0]
  }
  return shiftIsAlreadyBooked
    ? findById(resources.clientRateAgreements, shift.client_rate_agreement_id)
    : undefined
}

function findTerms(input: ClientRateInput, usesStoredRate: boolean, fail: Fail): ClientTerms {
  const { shift, client, worker, workerRate, shiftIsAlreadyBooked, resources, placement } = input
  const agreement = findAgreement(input, usesStoredRate)
  const storedHouseId = usesStoredRate ? shift.client_salary_house_id : undefined
  const context = { target: 'ClientRate', shift, resources, fail } as const
  // who is booked on a scale has its house on the shift
  const withoutScales = !!shiftIsAlreadyBooked && storedHouseId === null
  const salaryHouse =
    getHouseOfPlacement(placement?.settings.rate_agreement_for_client, storedHouseId, context) ??
    // houses that are added or moved later leave what was booked as it is
    (shiftIsAlreadyBooked ? findById(resources.salaryHouses, storedHouseId) : undefined) ??
    (withoutScales ? undefined : getHouseOfAgreement(agreement?.rate, context)) ??
    findSalaryHouse({
      target: 'ClientRate',
      resources,
      shift,
      client,
      worker,
      agreement,
      laborRelation: workerRate.payoutMethod.labor_relation,
      momentOfCalculation: getMomentOfRateCalculation(shift),
      withoutScales,
    })
  return { agreement, salaryHouse, version: getVersionForShift(salaryHouse, context) }
}

/** The first that sets a rate: the placement, the client's agreement, or the client's salary house. */
function chooseRateAgreement(
  { placement }: ClientRateInput,
  { agreement, salaryHouse, version }: ClientTerms,
): ChosenRateAgreement | undefined {
  const placementRate = placement?.settings.rate_agreement_for_client
  if (hasOwnRate(placementRate)) return { ...placementRate, source: 'Placement' }
  if (hasOwnRate(agreement?.rate)) return { ...agreement.rate, source: 'ClientRateAgreement' }
  const houseRate = getRateOfHouse(salaryHouse, version)
  return houseRate && { ...houseRate, source: 'SalaryHouse' }
}

/** A client who pays the worker's surcharges doesn't pay additional rates as well. */
function keepsAdditionalRates({ type, apply_worker_rate_surcharges: applied }: RateAgreement): boolean {
  return applied === 'None' || (!applied && type === 'Fixed')
}

interface ClientPay extends AgreedRate {
  includesVat: boolean
}

const readStoredPay = ({ shift }: ClientRateInput): ClientPay => ({
  baseRate: shift.client_rate ?? undefined,
  additionalRates: shift.client_additional_rates,
  includesVat: !!shift.client_rate_includes_vat,
})

function readAgreedPay(
  { shift, resources }: ClientRateInput,
  rateAgreement: ChosenRateAgreement | undefined,
  { salaryHouse, version }: ClientTerms,
  fail: Fail,
): ClientPay {
  if (!rateAgreement) return { includesVat: false }
  const { baseRate, additionalRates } = readAgreedRate(rateAgreement, {
    target: 'ClientRate',
    shift,
    resources,
    salaryHouse,
    salaryHouseVersion: version,
    fail,
  })
  return {
    baseRate,
    additionalRates: keepsAdditionalRates(rateAgreement) ? additionalRates : undefined,
    includesVat: !!rateAgreement.vat_is_included,
  }
}

/** Puts the formula's mediation and costs on top of an amount that stands for the salary. */
export function applyFormulaToBase(
  marginFormula: MarginFormula,
  baseRate: Money,
  { workerRate, resources }: Pick<ClientRateInput, 'workerRate' | 'resources'>,
): Money {
  const lines = calculateClientRateComponents({
    marginFormula: { ...marginFormula, source_rate: 'WorkerRate' },
    payoutMethod: workerRate.payoutMethod,
    // before surcharges the worker has one line, the base
    workerRateComponents: workerRate.components.map(({ component }) => ({
      component,
      rate: { withoutVat: baseRate, withVat: baseRate },
      vatRate: 'Exempt',
    })),
    resources,
  })
  return roundToCents(sumRates(lines).withoutVat)
}

/** The rate that was agreed with the client. */
export function calculateClientBaseRate(
  marginFormula: MarginFormula,
  input: ClientRateInput,
): ClientBaseRate {
  const { shift } = input
  const fail: Fail = (reason, tags) => {
    throw new ClientRateCalculationError(reason, input, tags)
  }
  const usesStoredRate = shouldUseStoredRate(marginFormula, input)
  if (usesStoredRate && shift.client_rate === undefined) {
    throw new ClientRateCalculationError('ClientRateWasNotSetAtShiftCreation')
  }

  const terms = findTerms(input, usesStoredRate, fail)
  const rateAgreement = chooseRateAgreement(input, terms)
  const pay = usesStoredRate ? readStoredPay(input) : readAgreedPay(input, rateAgreement, terms, fail)
  if (pay.baseRate === undefined) fail('MissingClientRateAgreement', [marginFormula.title])
  const agreedRate = pay.baseRate ?? 0

  const { configuration } = marginFormula
  const { salaryHouse, version, agreement } = terms
  // a stored rate has them in it
  const followsMarginFormula = !!configuration.client_rate_components && !usesStoredRate
  return {
    baseRate: followsMarginFormula ? applyFormulaToBase(marginFormula, agreedRate, input) : agreedRate,
    baseRateBeforeMarginFormula: agreedRate,
    additionalRates: pay.additionalRates,
    rateIncludesVat: pay.includesVat,
    displayIncludingVat: pay.includesVat || !!configuration.display_client_rate_including_vat,
    mediationIsVisibleForClient: !!configuration.mediation_is_visible_for_clients,
    marginFormula,
    followsMarginFormula,
    surchargePeriods:
      salaryHouse &&
      getSurchargePeriods({
        salaryHouse,
        salaryHouseVersion: version,
        startsAt: shift.starts_at,
        endsAt: shift.ends_at,
      }),
    rateAgreement,
    salaryHouse,
    salaryHouseVersion: version,
    clientRateAgreement: agreement,
  }
}
