import { findPlacementToBook } from '@/domain/planning/placements'
import type { RecordId } from '@/domain/records/values'
import { getShiftAmounts, type ShiftAmounts } from '../amounts'
import type { PlacementResources } from '../types'
import { calculateWorkerRate, type WorkerRate, type WorkerRateInput } from '../worker/workerRate'
import { calculateShiftRates, type ShiftRates, type ShiftRatesInput } from './shiftRates'

interface WorkerRatesInput
  extends Pick<WorkerRateInput, 'shiftIsAlreadyBooked' | 'defaultVatRate'>,
    Pick<ShiftRatesInput, 'worker'> {
  shifts: readonly WorkerRateInput['shift'][]
  resources: WorkerRateInput['resources'] & PlacementResources
}

/** What one worker earns for each shift, by shift id; null when that can't be said. */
export function calculateWorkerRates({
  shifts,
  ...input
}: WorkerRatesInput): Record<RecordId, WorkerRate | null> {
  const rates: Record<RecordId, WorkerRate | null> = {}
  for (const shift of shifts) {
    try {
      const placement = input.shiftIsAlreadyBooked ? undefined : findPlacementToBook({ ...input, shift })
      rates[shift.id] = calculateWorkerRate({ ...input, shift, placement })
    } catch (error) {
      console.warn('Error calculating worker rate', error)
      rates[shift.id] = null
    }
  }
  return rates
}

export type PlanningRatesEntry =
  | ({ state: 'Success' } & ShiftRates & ShiftAmounts)
  /** The code of the error, or the error itself when it has none. */
  | { state: 'Error'; error: unknown }

const codeOf = (error: unknown): unknown =>
  typeof error === 'object' && error !== null && 'code' in error ? error.code : error

interface BookableShiftInput extends Pick<ShiftRatesInput, 'shift' | 'worker' | 'defaultWorkerVatRate'> {
  resources: ShiftRatesInput['resources'] & PlacementResources
}

function priceShift(input: BookableShiftInput): PlanningRatesEntry {
  try {
    const rates = calculateShiftRates({ ...input, placement: findPlacementToBook(input) })
    return { state: 'Success', ...rates, ...getShiftAmounts(rates) }
  } catch (error) {
    return { state: 'Error', error: codeOf(error) }
  }
}

/** The full price of each shift for one worker, by shift id. */
export function calculatePlanningRatesForWorker({
  shifts,
  ...input
}: Omit<BookableShiftInput, 'shift'> & { shifts: readonly ShiftRatesInput['shift'][] }): Record<
  RecordId,
  PlanningRatesEntry
> {
  const { worker, resources } = input
  // found once here, instead of among thousands for every shift
  const workerRateAgreements = resources.workerRateAgreements.filter(
    ({ worker_id }) => worker_id === worker.id,
  )
  const ownResources = { ...resources, workerRateAgreements }
  return Object.fromEntries(
    shifts.map((shift) => [shift.id, priceShift({ ...input, resources: ownResources, shift })]),
  )
}
