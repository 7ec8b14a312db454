import type { LaborRelation, RateAgreementType } from '@/domain/records/enumKeys'
import type { RateAgreement, SalaryHouse, SalaryScale } from '@/domain/records/rates'
import type { AllowedSalaryHouse, Role } from '@/domain/records/settings'
import type { Money } from '@/domain/records/values'

/** What an agreed rate belongs to. */
export type RateModelType =
  | 'WorkerRateAgreement'
  | 'Placement:WorkerRate'
  | 'ClientRateAgreement'
  | 'Placement:ClientRate'
  | 'SalaryHouse'

export const isWorkerSide = (modelType: RateModelType): boolean =>
  modelType === 'WorkerRateAgreement' || modelType === 'Placement:WorkerRate'

export const isClientSide = (modelType: RateModelType): boolean =>
  modelType === 'ClientRateAgreement' || modelType === 'Placement:ClientRate'

type RoleRules = Pick<Role, 'salary_settings'>

interface SalaryHouseSearch {
  modelType: RateModelType
  salaryHouses: readonly SalaryHouse[]
  /** Those that the rate is limited to. */
  roles: readonly RoleRules[]
  laborRelation?: LaborRelation | null
}

export const findAllowedHouse = (
  role: RoleRules | undefined,
  house: Pick<SalaryHouse, 'id'> | undefined,
): AllowedSalaryHouse | undefined =>
  role?.salary_settings.allowed_salary_houses?.find(({ salary_house_id }) => salary_house_id === house?.id)

/** The salary houses that a rate can be read from. */
export function listSalaryHouses({ modelType, salaryHouses, roles, laborRelation }: SalaryHouseSearch) {
  if (modelType === 'SalaryHouse' || roles.length > 1) return []
  const [role] = roles
  return salaryHouses.filter(
    (house) =>
      house.target === (isWorkerSide(modelType) ? 'WorkerRate' : 'ClientRate') &&
      house.rate_type === 'Scales' &&
      Boolean(house.scales?.length) &&
      (isClientSide(modelType) || (house.labor_relation ?? null) === (laborRelation ?? null)) &&
      (!role?.salary_settings.allowed_salary_houses || Boolean(findAllowedHouse(role, house))),
  )
}

interface RateTypeSearch {
  modelType: RateModelType
  hasSalaryHouses: boolean
  hasShiftTypeSets: boolean
  /** The worker may be paid in another way, by which the rate is known. */
  canBeEmpty: boolean
}

/** What a rate can be, in the order in which it is offered. */
export function listRateTypes(search: RateTypeSearch): RateAgreementType[] {
  const { modelType } = search
  const isForPlacement = modelType === 'Placement:WorkerRate' || modelType === 'Placement:ClientRate'
  const offered: [RateAgreementType, boolean][] = [
    ['None', isForPlacement],
    ['SalaryHouse', search.hasSalaryHouses],
    ['ShiftTypeSet', search.hasShiftTypeSets],
    ['Fixed', true],
    ['Empty', modelType === 'WorkerRateAgreement' && search.canBeEmpty],
  ]
  return offered.flatMap(([type, isOffered]) => (isOffered ? type : []))
}

const isAmount = (amount: Money | null | undefined): amount is Money => typeof amount === 'number'

/** Between which amounts an hourly rate must lie for all of the roles. */
export function findRateBounds(roles: readonly RoleRules[]): { min?: Money; max?: Money } {
  const lowest = roles.map(({ salary_settings }) => salary_settings.min_hourly_rate).filter(isAmount)
  const highest = roles.map(({ salary_settings }) => salary_settings.max_hourly_rate).filter(isAmount)
  return {
    min: lowest.length ? Math.max(...lowest) : undefined,
    max: highest.length ? Math.min(...highest) : undefined,
  }
}

/** The scales of a house that the role may be paid by. */
export function listScales(house: SalaryHouse, role: RoleRules | undefined): SalaryScale[] {
  const keys = findAllowedHouse(role, house)?.allowed_scale_keys
  return (house.scales ?? []).filter(({ key }) => !keys?.length || keys.includes(key))
}

interface StepSearch {
  scale?: SalaryScale | null
  salaryHouse?: Pick<SalaryHouse, 'scales'> | null
  minStep?: number | null
  maxStep?: number | null
}

/** The steps of a scale; without one all those of the house. */
export function listSteps({ scale, salaryHouse, minStep, maxStep }: StepSearch): number[] {
  const scales = scale ? [scale] : salaryHouse?.scales
  if (!scales || scale?.has_steps === false) return []
  const known = (steps: (number | null | undefined)[]) => steps.filter((step) => typeof step === 'number')
  const lowest = known(scales.map(({ min_step }) => min_step))
  const highest = known(scales.map(({ max_step }) => max_step))
  // a role's limits count for all of its scales: one pays nothing for steps that it hasn't
  const start = lowest.length ? Math.min(...lowest) : 0
  const end = highest.length ? Math.max(...highest) : (maxStep ?? 1)
  const first = Math.max(start, minStep ?? start)
  const last = Math.min(end, maxStep ?? end)
  return Array.from({ length: Math.max(0, last - first + 1) }, (_, index) => first + index)
}

/** Whether a rate can be read from its scale and step: of an offered house, and allowed for the role. */
export function isScaleOffered(
  rate: Partial<Pick<RateAgreement, 'salary_house_id' | 'scale_key' | 'scale_step'>>,
  salaryHouses: readonly SalaryHouse[],
  role: RoleRules | undefined,
): boolean {
  const house = salaryHouses.find(({ id }) => id === rate.salary_house_id)
  const scale = house && listScales(house, role).find(({ key }) => key === rate.scale_key)
  if (!scale?.has_steps) return Boolean(scale)
  const allowed = findAllowedHouse(role, house)
  const steps = listSteps({ scale, minStep: allowed?.min_step, maxStep: allowed?.max_step })
  return steps.some((step) => step === rate.scale_step)
}
