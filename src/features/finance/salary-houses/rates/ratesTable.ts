import { range, uniq } from 'es-toolkit'
import { findScaleRate } from '@/domain/rates/scales'
import type { SalaryScale, SalaryScaleRate } from '@/domain/records/rates'

/** Of all scales: with a digit too many the table would have no end. */
export const stepLimits = { min: 0, max: 999 }

interface RatesTable {
  scales: readonly SalaryScale[]
  rates: readonly SalaryScaleRate[]
}

/** The steps that a scale has a rate for; one without steps has a single rate, under null. */
export function listScaleSteps({ title, has_steps, min_step, max_step }: SalaryScale): (number | null)[] {
  if (!title) return []
  if (!has_steps) return [null]
  if (typeof min_step !== 'number' || typeof max_step !== 'number') return []
  const isPossible = stepLimits.min <= min_step && min_step <= max_step && max_step <= stepLimits.max
  return isPossible ? range(min_step, max_step + 1) : []
}

/** Scales that are still being filled in have no column. */
export const listShownScales = (scales: readonly SalaryScale[]): SalaryScale[] =>
  scales.filter((scale) => listScaleSteps(scale).length > 0)

/** The rows of the table: first that of the scales without steps, if there are any, then each step. */
export function listRateRows(scales: readonly SalaryScale[]): (number | null)[] {
  const steps = uniq(scales.flatMap(listScaleSteps))
  const numbers = steps.filter((step) => step !== null)
  const all = numbers.length ? range(Math.min(...numbers), Math.max(...numbers) + 1) : []
  return steps.includes(null) ? [null, ...all] : all
}

/** Writes all rates anew, where there is one; a scale that is still being filled in keeps those that it has. */
const rebuildRates = (
  { scales, rates }: RatesTable,
  readRate: (scale: SalaryScale, step: number | null) => number | undefined,
): SalaryScaleRate[] =>
  scales.flatMap((scale) => {
    const steps = listScaleSteps(scale)
    if (!steps.length) return rates.filter(({ scale_key }) => scale_key === scale.key)
    return steps.flatMap((step) => {
      const hourly_rate = readRate(scale, step)
      return hourly_rate === undefined ? [] : { scale_key: scale.key, scale_step: step, hourly_rate }
    })
  })

const readRate = ({ rates }: Pick<RatesTable, 'rates'>, scale: SalaryScale, step: number | null) =>
  findScaleRate({ rates }, scale, step)?.hourly_rate

export interface RateChange {
  scaleKey: string
  step: number | null
  /** Null, of an emptied cell, counts as 0. */
  hourlyRate: number | null
}

/** Changes one rate, or that of the step in all scales; what was never filled in is 0 from then on. */
export const setRate = (
  table: RatesTable,
  { scaleKey, step, hourlyRate }: RateChange,
  stepsAreSynced: boolean,
): SalaryScaleRate[] =>
  rebuildRates(table, (scale, each) =>
    each === step && (scale.key === scaleKey || (stepsAreSynced && step !== null))
      ? (hourlyRate ?? 0)
      : (readRate(table, scale, each) ?? 0),
  )

/** What the scales pay for a step, as far as they have it. */
const listRatesOfStep = ({ scales, rates }: RatesTable, step: number): number[] =>
  scales
    .map((scale) => (scale.has_steps ? readRate({ rates }, scale, step) : undefined))
    .filter((rate) => typeof rate === 'number')

/** Gives each step one rate in all scales: that of the first scale that has one. */
export function syncSteps(table: RatesTable): SalaryScaleRate[] {
  const shown = { ...table, scales: listShownScales(table.scales) }
  return rebuildRates(table, (scale, step) =>
    step === null ? readRate(table, scale, step) : listRatesOfStep(shown, step)[0],
  )
}

/** Whether the scales pay the same for each step; so it is too while there is nothing to compare. */
export function areStepsSynced(
  allScales: readonly SalaryScale[],
  rates?: readonly SalaryScaleRate[] | null,
): boolean {
  const scales = listShownScales(allScales)
  if (!rates || scales.length < 2) return true
  return listRateRows(scales).every(
    (step) => step === null || uniq(listRatesOfStep({ scales, rates }, step)).length === 1,
  )
}
