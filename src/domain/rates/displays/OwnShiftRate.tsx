import { useMemo } from 'react'
import { useWorkerRateCalculator } from '@/domain/rates/useRateCalculators'
import type { WorkerRate } from '@/domain/rates/workerRate'
import type { Shift } from '@/domain/records/shifts'
import { useEnrichedModel } from '@/domain/store/enrichedModels'
import { useAuthenticatedWorker } from '@/domain/workers/useAuthenticatedWorker'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { EffectiveRatesBar } from './EffectiveRatesBar'

const relations = { flow_configuration: 'flowConfigurations', placement: 'placements' } as const

/** What the signed-in worker earns for a shift that they are booked on. */
export function OwnShiftRate({ shift }: { shift: Shift }) {
  const worker = useAuthenticatedWorker()
  const { flow_configuration, placement } = useEnrichedModel(shift, relations)
  const calculateRate = useWorkerRateCalculator()
  const { rate, error } = useMemo((): { rate?: WorkerRate; error?: unknown } => {
    const joined = { ...shift, flow_configuration: flow_configuration ?? undefined }
    try {
      return { rate: calculateRate({ shift: joined, worker, shiftIsAlreadyBooked: true, placement }) }
    } catch (error) {
      return { error }
    }
  }, [shift, flow_configuration, placement, worker, calculateRate])
  return rate ? <EffectiveRatesBar rate={rate} shift={shift} /> : <ErrorMessage error={error} />
}
