import { useMemo } from 'react'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { useEnrichedModel } from '@/domain/store/enrichedModels'
import { useWorkerRateCalculator } from '../shift/useRateCalculators'
import type { WorkerRate } from './workerRate'

const relations = { flow_configuration: 'flowConfigurations', placement: 'placements' } as const

/** What a worker earns for a shift, or why that can't be said. */
export function useWorkerShiftRate(
  shift: Shift,
  worker: Worker,
  shiftIsAlreadyBooked = shift.status === 'Booked' || shift.status === 'Declared',
): { rate?: WorkerRate; error?: unknown } {
  const { flow_configuration, placement } = useEnrichedModel(shift, relations)
  const calculateRate = useWorkerRateCalculator()
  return useMemo(() => {
    const joined = { ...shift, flow_configuration: flow_configuration ?? undefined }
    try {
      return { rate: calculateRate({ shift: joined, worker, shiftIsAlreadyBooked, placement }) }
    } catch (error) {
      return { error }
    }
  }, [shift, flow_configuration, placement, worker, shiftIsAlreadyBooked, calculateRate])
}
