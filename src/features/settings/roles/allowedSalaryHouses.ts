import type { SalaryHouse, SalaryScale } from '@/domain/records/rates'
import type { AllowedSalaryHouse } from '@/domain/records/settings'
import type { RecordId } from '@/domain/records/values'

type Houses = readonly AllowedSalaryHouse[] | null | undefined

/** Houses that stay keep what was set for them. None at all means that every house is allowed. */
export function chooseSalaryHouses(
  allowed: Houses,
  ids: readonly RecordId[] | null,
): AllowedSalaryHouse[] | null {
  const kept = (allowed ?? []).filter(({ salary_house_id }) => ids?.includes(salary_house_id))
  const added = (ids ?? []).filter((id) => !kept.some(({ salary_house_id }) => salary_house_id === id))
  const houses = [...kept, ...added.map((salary_house_id) => ({ salary_house_id }))]
  return houses.length ? houses : null
}

type StepLimit = 'min_step' | 'max_step'

/** The lowest and the highest step stay in order: the one that is set pushes the other. */
export function setStepLimit(
  house: AllowedSalaryHouse,
  limit: StepLimit,
  step: number | null,
): AllowedSalaryHouse {
  const other: StepLimit = limit === 'min_step' ? 'max_step' : 'min_step'
  const limits = { ...house, [limit]: step }
  const { min_step, max_step } = limits
  const isCrossed = typeof min_step === 'number' && typeof max_step === 'number' && min_step > max_step
  return isCrossed ? { ...limits, [other]: step } : limits
}

const listNumbers = (steps: (number | null | undefined)[]) => steps.filter((step) => typeof step === 'number')

/** All steps of the scales that are allowed, as one scale; undefined when none of them has steps. */
export function combineSteppedScales(
  { scales }: Pick<SalaryHouse, 'scales'>,
  { allowed_scale_keys }: AllowedSalaryHouse,
): SalaryScale | undefined {
  const allowed = (scales ?? []).filter(({ key }) => !allowed_scale_keys || allowed_scale_keys.includes(key))
  if (!allowed.some(({ has_steps }) => has_steps)) return undefined
  const lowest = listNumbers(allowed.map(({ min_step }) => min_step))
  const highest = listNumbers(allowed.map(({ max_step }) => max_step))
  return {
    ...{ key: '', title: '', has_steps: true },
    min_step: lowest.length ? Math.min(...lowest) : 0,
    max_step: highest.length ? Math.max(...highest) : 1,
  }
}
