import type { DateValue } from '@/core/dates/parse'
import type { SalaryHouse, SalaryScale, SalaryScaleRate } from '@/domain/records/rates'
import type { Money } from '@/domain/records/values'
import { getActiveVersion } from '../rules/versions'

type Step = number | null | undefined

const isAbsent = (step: Step): boolean => step === null || step === undefined

/** The row of a scale, and of a step when the scale has steps. */
export const findScaleRate = (
  { rates }: { rates?: readonly SalaryScaleRate[] | null },
  scale: SalaryScale,
  scaleStep: Step,
): SalaryScaleRate | undefined =>
  rates?.find(
    ({ scale_key, scale_step }) =>
      scale_key === scale.key &&
      ((!scale.has_steps && isAbsent(scale_step)) || (scale_step ?? null) === (scaleStep ?? null)),
  )

/** What a scale and step pay on a date, if anything; with only a step it is the first scale that has it. */
export function getSalaryHouseHourlyRate({
  salaryHouse,
  scaleKey,
  scaleStep,
  date = new Date(),
}: {
  salaryHouse: SalaryHouse
  scaleKey?: string | null
  scaleStep?: Step
  date?: DateValue
}): Money | undefined {
  const version = getActiveVersion(salaryHouse, date)
  if (!version) return undefined
  if (!scaleKey && !isAbsent(scaleStep)) {
    return version.rates?.find(({ scale_step }) => scale_step === scaleStep)?.hourly_rate || undefined
  }
  const scale = salaryHouse.scales?.find(({ key }) => key === scaleKey)
  return (scale && findScaleRate(version, scale, scaleStep)?.hourly_rate) || undefined
}
