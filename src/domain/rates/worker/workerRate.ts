import { WorkerRateCalculationError } from '@/core/errors/coded'
import type { VatRate } from '@/domain/records/enumKeys'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import type { Worker, WorkerRateAgreement } from '@/domain/records/people'
import type { AdditionalRates, Rate, SalaryHouse, SalaryHouseVersion } from '@/domain/records/rates'
import type { Placement, Shift } from '@/domain/records/shifts'
import type { Money } from '@/domain/records/values'
import { roundRate, roundToCents, sumRates } from '../money'
import { findSalaryHouse, getMomentOfRateCalculation } from '../rules/ruleChoice'
import { getSurchargePeriods } from '../surcharges/periods'
import { calculateWorkerEffectiveRates } from '../surcharges/workerEffectiveRates'
import type {
  ChosenRateAgreement,
  EffectiveRate,
  RateComponent,
  SurchargePeriod,
  WorkerRateResources,
} from '../types'
import { addVat, getUsualVatRate } from '../vat'
import {
  type AgreedRateContext,
  type AgreedRateFailure,
  getHouseOfAgreement,
  getHouseOfPlacement,
  getRateOfHouse,
  getVersionForShift,
  hasOwnRate,
  readAgreedRate,
} from './agreedRate'
import { findById, findWorkerRateAgreements, getAgreedVatRate } from './agreements'

export interface WorkerRateInput {
  /** With its flow configuration. */
  shift: Shift
  /** Without a worker there are no agreements. */
  worker?: Worker | null
  /** Then the rates on the shift count. */
  shiftIsAlreadyBooked?: boolean
  resources: WorkerRateResources
  /** The tenant's VAT rate for hours, which wages don't have. */
  defaultVatRate: VatRate
  /** Its own rate goes before those of the agreements. */
  placement?: Pick<Placement, 'settings'> | null
}

/** What a worker earns for a shift, per hour. */
export interface WorkerRate {
  baseRate: Money
  additionalRates?: AdditionalRates | null
  vatRate: VatRate
  surchargePeriods: readonly SurchargePeriod[]
  rateAgreement?: ChosenRateAgreement
  salaryHouse?: SalaryHouse
  payoutMethod: PayoutMethod
  salaryHouseVersion?: SalaryHouseVersion
  workerRateAgreement?: WorkerRateAgreement
  components: RateComponent[]
  rate: Rate
  effectiveRates: EffectiveRate[]
}

type WorkerRateFailure =
  | AgreedRateFailure
  | 'WorkerRateWasNotSetAtShiftCreation'
  | 'NoSalaryBaseComponent'
  | 'MissingRateInformation'
  | 'CouldNotDeterminePayoutMethod'
  | 'NoAgreementForShiftRate'

/** The records that decide on a worker's rate. */
interface WorkerTerms {
  agreement?: WorkerRateAgreement
  payoutMethod?: PayoutMethod
  salaryHouse?: SalaryHouse
  version?: SalaryHouseVersion
}

interface WorkerPay {
  baseRate?: Money | null
  additionalRates?: AdditionalRates | null
  vatRate: VatRate
}

type Fail = (reason: WorkerRateFailure) => never

const failFor =
  (input: WorkerRateInput): Fail =>
  (reason) => {
    throw new WorkerRateCalculationError(reason, input)
  }

/** Rates that were set when the shift was created need the agreement for its payout method only. */
function findAgreement({
  shift,
  worker,
  shiftIsAlreadyBooked,
  resources,
}: Pick<WorkerRateInput, 'shift' | 'worker' | 'shiftIsAlreadyBooked' | 'resources'>) {
  if (shiftIsAlreadyBooked) return findById(resources.workerRateAgreements, shift.worker_rate_agreement_id)
  if (!worker) return undefined
  const agreements = findWorkerRateAgreements({ shift, worker, resources })
  if (getMomentOfRateCalculation(shift) !== 'ShiftCreation') return agreements[0]
  const withoutRate = agreements.filter(({ rate }) => rate.type === 'Empty')
  // the shift's rate was set for its labour relation: a freelancer's price is no wage
  const relations = shift.labor_relation
    ? [shift.labor_relation]
    : // imported shifts have none of their own
      shift.flow_configuration?.settings?.allowedLaborRelations
  const isMeant = ({ payout_method }: WorkerRateAgreement) =>
    Boolean(payout_method && relations?.includes(payout_method.labor_relation))
  return withoutRate.find(isMeant) ?? withoutRate[0]
}

const findOnlyMethod = ({ payoutMethods }: WorkerRateResources): PayoutMethod | undefined =>
  payoutMethods.length === 1 ? payoutMethods[0] : undefined

/** How a worker is paid for a shift that nobody is booked on yet, whatever the rate. */
export const findPayoutMethod = (
  input: Pick<WorkerRateInput, 'shift' | 'worker' | 'resources'>,
): PayoutMethod | undefined => findAgreement(input)?.payout_method ?? findOnlyMethod(input.resources)

function findTerms(input: WorkerRateInput, fail: Fail): WorkerTerms {
  const { shift, worker, shiftIsAlreadyBooked, resources, placement } = input
  const agreement = findAgreement(input)
  const storedHouseId = shiftIsAlreadyBooked ? shift.salary_house_id : undefined
  const storedMethod = shiftIsAlreadyBooked
    ? findById(resources.payoutMethods, shift.payout_method_id)
    : undefined
  const payoutMethod = storedMethod ?? agreement?.payout_method
  const context = { target: 'WorkerRate', shift, resources, fail } as const
  // who is booked on a scale has its house on the shift
  const withoutScales = storedHouseId === null
  const salaryHouse =
    getHouseOfPlacement(placement?.settings.rate_agreement_for_worker, storedHouseId, context) ??
    // an agreement that is changed later leaves what was booked as it is
    findById(resources.salaryHouses, storedHouseId) ??
    (withoutScales ? undefined : getHouseOfAgreement(agreement?.rate, context)) ??
    findSalaryHouse({
      target: 'WorkerRate',
      resources,
      shift,
      worker,
      agreement,
      laborRelation:
        payoutMethod?.labor_relation ?? (shiftIsAlreadyBooked ? shift.labor_relation : undefined),
      momentOfCalculation: getMomentOfRateCalculation(shift),
      withoutScales,
    })
  return {
    agreement,
    payoutMethod,
    salaryHouse,
    version: getVersionForShift(salaryHouse, context),
  }
}

/** The first that sets a rate: the placement, the worker's agreement, or the salary house. */
function chooseRateAgreement(
  { shift, placement }: WorkerRateInput,
  { agreement, salaryHouse, version }: WorkerTerms,
): ChosenRateAgreement | undefined {
  if (getMomentOfRateCalculation(shift) === 'ShiftCreation') return undefined
  const placementRate = placement?.settings.rate_agreement_for_worker
  if (hasOwnRate(placementRate)) return { ...placementRate, source: 'Placement' }
  if (hasOwnRate(agreement?.rate) && agreement.rate.type !== 'Empty') {
    return { ...agreement.rate, source: 'WorkerRateAgreement' }
  }
  const houseRate = getRateOfHouse(salaryHouse, version)
  return houseRate && { ...houseRate, vat_rate: version?.vat_rate, source: 'SalaryHouse' }
}

function readStoredPay({ shift }: WorkerRateInput, usualVatRate: VatRate): WorkerPay {
  return {
    baseRate: shift.worker_rate ?? undefined,
    additionalRates: shift.worker_additional_rates,
    vatRate: shift.worker_vat_rate ?? usualVatRate,
  }
}

function readAgreedPay(
  { shift }: WorkerRateInput,
  usualVatRate: VatRate,
  rateAgreement: ChosenRateAgreement | undefined,
  context: AgreedRateContext,
): WorkerPay {
  return {
    ...(rateAgreement && readAgreedRate(rateAgreement, context)),
    vatRate: rateAgreement?.vat_rate ?? shift.worker_vat_rate ?? usualVatRate,
  }
}

function getWorkerSurchargePeriods(
  shift: Shift,
  { salaryHouse, version }: WorkerTerms,
): readonly SurchargePeriod[] {
  const onCallWindow = shift.on_call_shift_type && {
    onCallStartsAt: shift.on_call_starts_at ?? shift.starts_at,
    onCallEndsAt: shift.on_call_ends_at ?? shift.ends_at,
  }
  return getSurchargePeriods({
    salaryHouse,
    salaryHouseVersion: version,
    startsAt: shift.starts_at,
    endsAt: shift.ends_at,
    ...onCallWindow,
    onCallActivePeriods: shift.on_call_active_periods,
  })
}

/** A rate that was set at creation leaves out the agreements with a rate, so one without is what is missing. */
const findReasonForNoMethod = ({ shift, worker, shiftIsAlreadyBooked, resources }: WorkerRateInput) =>
  worker &&
  !shiftIsAlreadyBooked &&
  resources.payoutMethods.length > 0 &&
  getMomentOfRateCalculation(shift) === 'ShiftCreation'
    ? 'NoAgreementForShiftRate'
    : 'CouldNotDeterminePayoutMethod'

/** What the worker earns for the shift; throws a `WorkerRateCalculationError` when that can't be said. */
export function calculateWorkerRate(input: WorkerRateInput): WorkerRate {
  const { shift, resources, shiftIsAlreadyBooked } = input
  const fail = failFor(input)
  const usesStoredRate = shiftIsAlreadyBooked || getMomentOfRateCalculation(shift) === 'ShiftCreation'
  if (usesStoredRate && shift.worker_rate === undefined) fail('WorkerRateWasNotSetAtShiftCreation')
  const baseComponent =
    resources.costComponents.find(({ type }) => type === 'SalaryBase') ?? fail('NoSalaryBaseComponent')

  const terms = findTerms(input, fail)
  const { agreement, salaryHouse, version } = terms
  const rateAgreement = chooseRateAgreement(input, terms)
  const knownMethod = terms.payoutMethod ?? findOnlyMethod(resources)
  const usualVatRate = getUsualVatRate(knownMethod, input.defaultVatRate)
  const pay = usesStoredRate
    ? readStoredPay(input, usualVatRate)
    : readAgreedPay(input, usualVatRate, rateAgreement, {
        target: 'WorkerRate',
        shift,
        resources,
        salaryHouse,
        salaryHouseVersion: version,
        fail,
      })
  if (pay.baseRate === undefined) {
    const isShiftToBlame = usesStoredRate && !shiftIsAlreadyBooked
    // the worker's agreements have no say in it
    fail(isShiftToBlame ? 'WorkerRateWasNotSetAtShiftCreation' : 'MissingRateInformation')
  }
  const payoutMethod = knownMethod ?? fail(findReasonForNoMethod(input))

  const baseRate = pay.baseRate ?? 0
  const vatRate = getAgreedVatRate(agreement, payoutMethod) ?? pay.vatRate
  const components: RateComponent[] = [
    { component: baseComponent, rate: { withoutVat: baseRate, withVat: addVat(baseRate, vatRate) }, vatRate },
  ]
  const surchargePeriods = getWorkerSurchargePeriods(shift, terms)
  return {
    baseRate: roundToCents(baseRate),
    additionalRates: pay.additionalRates,
    vatRate,
    surchargePeriods,
    rateAgreement,
    salaryHouse,
    payoutMethod,
    salaryHouseVersion: version,
    workerRateAgreement: agreement,
    components,
    rate: roundRate(sumRates(components)),
    effectiveRates: calculateWorkerEffectiveRates({
      resources,
      breaktimeAlgorithm: version?.breaktime_algorithm,
      vatRate,
      components,
      shift,
      surchargePeriods,
      additionalRates: pay.additionalRates,
    }),
  }
}
