import { parseDate } from '@/core/dates/parse'
import type { SalaryHouseTarget } from '@/domain/records/enumKeys'
import type { AdditionalRates, RateAgreement, SalaryHouse, SalaryHouseVersion } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import type { Money, RecordId } from '@/domain/records/values'
import { getMomentOfRateCalculation } from '../rules/ruleChoice'
import { getActiveVersion } from '../rules/versions'
import type { ResourceLists } from '../types'
import { findById } from './agreements'
import { findScaleRate } from './scales'

/** Why an agreement gives no rate for a shift, for the worker or the client. */
export type AgreedRateFailure =
  | `${SalaryHouseTarget}AgreementHasNoSalaryHouse`
  | `${SalaryHouseTarget}AgreementShiftTypeSetNotFound`
  | 'SalaryHouseHasNoScales'
  | 'ShiftHasNoShiftType'
  | 'ShiftDoesNotMatchShiftTypeSetInRateAgreement'
  | 'NoRateForShiftTypeInRateAgreement'
  | 'SalaryHouseNotFound'
  | 'NoSalaryHouseVersionForShift'
  | 'NoScaleKeyInRateAgreement'
  | 'ScaleKeyNotFoundInSalaryHouse'
  | 'NoRateForScaleInSalaryHouse'

export interface AgreedRate {
  /** Null when the field was cleared, which counts as 0. */
  baseRate?: Money | null
  additionalRates?: AdditionalRates | null
}

export interface AgreedRateContext {
  target: SalaryHouseTarget
  shift: Shift
  resources: ResourceLists<'salaryHouses' | 'shiftTypes' | 'shiftTypeSets'>
  salaryHouse?: SalaryHouse
  salaryHouseVersion?: SalaryHouseVersion
  /** Throws the error for the reason. */
  fail: (reason: AgreedRateFailure) => never
}

/** The salary house that an agreement on a scale names; other agreements have none of their own. */
export function getHouseOfAgreement(
  rate: RateAgreement | undefined,
  { target, resources, fail }: Pick<AgreedRateContext, 'target' | 'resources' | 'fail'>,
): SalaryHouse | undefined {
  if (rate?.type !== 'SalaryHouse') return undefined
  const house =
    findById(resources.salaryHouses, rate.salary_house_id) ?? fail(`${target}AgreementHasNoSalaryHouse`)
  return house.rate_type === 'Scales' ? house : fail('SalaryHouseHasNoScales')
}

/** The salary house that a placement's rate names; a shift that was priced from another, or none, keeps to that. */
export function getHouseOfPlacement(
  rate: RateAgreement | null | undefined,
  pricedHouseId: RecordId | null | undefined,
  context: Pick<AgreedRateContext, 'target' | 'shift' | 'resources' | 'fail'>,
): SalaryHouse | undefined {
  if (!rate?.salary_house_id || getMomentOfRateCalculation(context.shift) === 'ShiftCreation')
    return undefined
  const isKept = pricedHouseId !== undefined && pricedHouseId !== rate.salary_house_id
  return isKept ? undefined : getHouseOfAgreement(rate, context)
}

/** What a house pays on the day of a shift; without a version the shift would lose its surcharges unseen. */
export const getVersionForShift = (
  house: SalaryHouse | undefined,
  { shift, fail }: Pick<AgreedRateContext, 'shift' | 'fail'>,
): SalaryHouseVersion | undefined =>
  house && (getActiveVersion(house, parseDate(shift.date)) ?? fail('NoSalaryHouseVersionForShift'))

/** The rate that a house sets itself. One that was filled in for another rate type is stored too, but out of sight. */
export const getRateOfHouse = (
  house: SalaryHouse | undefined,
  version: SalaryHouseVersion | undefined,
): RateAgreement | undefined =>
  (version?.rate_agreement?.type === house?.rate_type && version?.rate_agreement) || undefined

/** A field that was emptied is stored without an amount: the base rate counts, and no shift can hold it. */
const withoutEmptied = (rates: AdditionalRates | null | undefined): AdditionalRates | null | undefined =>
  rates && Object.fromEntries(Object.entries(rates).filter(([, amount]) => typeof amount === 'number'))

function readShiftTypeRate(agreement: RateAgreement, context: AgreedRateContext): AgreedRate {
  const { target, shift, resources, fail } = context
  const shiftType = findById(resources.shiftTypes, shift.shift_type_id) ?? fail('ShiftHasNoShiftType')
  const set =
    findById(resources.shiftTypeSets, agreement.shift_type_set_id) ??
    fail(`${target}AgreementShiftTypeSetNotFound`)
  if (shiftType.shift_type_set_id !== set.id) fail('ShiftDoesNotMatchShiftTypeSetInRateAgreement')
  const agreed = agreement.shift_type_rates?.[shiftType.key]
  return {
    // a field that was emptied is no rate of 0
    baseRate: agreed?.rate ?? fail('NoRateForShiftTypeInRateAgreement'),
    additionalRates: withoutEmptied(agreed?.additional_rates),
  }
}

function readScaleRate({ scale_key, scale_step }: RateAgreement, context: AgreedRateContext): AgreedRate {
  const { salaryHouse, salaryHouseVersion, fail } = context
  const { scales, rate_type } = salaryHouse ?? fail('SalaryHouseNotFound')
  if (!scales || rate_type !== 'Scales') return fail('SalaryHouseHasNoScales')
  const version = salaryHouseVersion ?? fail('NoSalaryHouseVersionForShift')
  if (!scale_key) return fail('NoScaleKeyInRateAgreement')
  const scale = scales.find(({ key }) => key === scale_key) ?? fail('ScaleKeyNotFoundInSalaryHouse')
  // the wage table keeps an empty cell as 0
  return {
    baseRate: findScaleRate(version, scale, scale_step)?.hourly_rate || fail('NoRateForScaleInSalaryHouse'),
  }
}

/** The hourly rate that an agreement gives for a shift. */
export function readAgreedRate(agreement: RateAgreement, context: AgreedRateContext): AgreedRate {
  switch (agreement.type) {
    case 'Fixed':
      return {
        baseRate: agreement.fixed_rate,
        additionalRates: withoutEmptied(agreement.fixed_additional_rates),
      }
    case 'ShiftTypeSet':
      return readShiftTypeRate(agreement, context)
    case 'SalaryHouse':
      return readScaleRate(agreement, context)
    default:
      return {}
  }
}

/** Placements and agreements of the type "None" have no rate of their own. */
export const hasOwnRate = (rate: RateAgreement | null | undefined): rate is RateAgreement =>
  !!rate && rate.type !== 'None'
