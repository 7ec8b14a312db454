/*
 * Prices the shift, adds the worker and runs the rate calculator while rendering; the result holds
 * either a rate or an error.
 */
import { useMemo } from 'react'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { usePricedShift } from '../shift/usePricedShift'
import { useWorkerRateCalculator } from '../shift/useRateCalculators'
import type { WorkerRate } from './workerRate'

/** What a worker earns for a shift, or why that can't be said. */
export function useWorkerShiftRate(
  shift: Shift,
  worker: Worker,
  shiftIsAlreadyBooked = shift.status === 'Booked' || shift.status === 'Declared',
): { rate?: WorkerRate; error?: unknown } {
  const priced = usePricedShift(shift)
  const calculateRate = useWorkerRateCalculator()
  return useMemo(() => {
    // The calculator throws when no rate can be given, and catching that here keeps the render
    // going.
    try {
      return { rate: calculateRate({ ...priced, worker, shiftIsAlreadyBooked }) }
    } catch (error) {
      return { error }
    }
  }, [priced, worker, shiftIsAlreadyBooked, calculateRate])
}
