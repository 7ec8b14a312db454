import { range, uniq } from 'es-toolkit'
import { findScaleRate } from '@/domain/rates/worker/scales'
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

/** How many cells of the table pay nothing: nobody can be booked on them. */
export function countEmptyRates({ scales, rates }: RatesTable): number {
  const keyOf = (key: string, step: number | null | undefined) => `${key} ${step ?? ''}`
  const filled = new Set(
    rates.flatMap(({ scale_key, scale_step, hourly_rate }) =>
      hourly_rate ? keyOf(scale_key, scale_step) : [],
    ),
  )
  const cells = scales.flatMap((scale) => listScaleSteps(scale).map((step) => keyOf(scale.key, step)))
  return cells.filter((cell) => !filled.has(cell)).length
}

/** Gives each step one rate in all scales: that of the first scale that has one. */
export function syncSteps(table: RatesTable): SalaryScaleRate[] {
  const shown = { ...table, scales: listShownScales(table.scales) }
  return rebuildRates(table, (scale, step) => {
    if (step === null) return readRate(table, scale, step)
    const rates = listRatesOfStep(shown, step)
    // an empty cell is 0
    return rates.find(Boolean) ?? rates[0]
  })
}

/** Whether syncing the steps would put other rates in the place of some. */
export const replacesRates = (table: RatesTable): boolean =>
  syncSteps(table).some(({ scale_key, scale_step, hourly_rate }) =>
    table.rates.some(
      (rate) =>
        rate.scale_key === scale_key &&
        rate.scale_step === scale_step &&
        rate.hourly_rate &&
        rate.hourly_rate !== hourly_rate,
    ),
  )

/** Whether the scales pay the same for each step; while there is nothing to compare, each has its own. */
export function areStepsSynced(
  allScales: readonly SalaryScale[],
  rates?: readonly SalaryScaleRate[] | null,
): boolean {
  const scales = listShownScales(allScales)
  if (!rates || scales.length < 2) return false
  const steps = listRateRows(scales).filter((step) => step !== null)
  const ratesOfSteps = steps.map((step) => uniq(listRatesOfStep({ scales, rates }, step)))
  return ratesOfSteps.every(({ length }) => length === 1) && ratesOfSteps.flat().some(Boolean)
}
