import { useMemo } from 'react'
import { useAuthenticatedWorker } from '@/domain/labels/useAuthenticatedWorker'
import type { Shift } from '@/domain/records/shifts'
import { useEnrichedModel } from '@/domain/relationships/enrichedModels'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { useWorkerRateCalculator } from '../useRateCalculators'
import type { WorkerRate } from '../workerRate'
import { EffectiveRatesBar } from './EffectiveRatesBar'

const relations = { flow_configuration: 'flowConfigurations' } as const

/** What the signed-in worker earns for a shift that they are booked on. */
export function OwnShiftRate({ shift }: { shift: Shift }) {
  const worker = useAuthenticatedWorker()
  const { flow_configuration } = useEnrichedModel(shift, relations)
  const calculateRate = useWorkerRateCalculator()
  const { rate, error } = useMemo((): { rate?: WorkerRate; error?: unknown } => {
    const joined = { ...shift, flow_configuration: flow_configuration ?? undefined }
    try {
      return { rate: calculateRate({ shift: joined, worker, shiftIsAlreadyBooked: true }) }
    } catch (error) {
      return { error }
    }
  }, [shift, flow_configuration, worker, calculateRate])
  return rate ? <EffectiveRatesBar rate={rate} shift={shift} /> : <ErrorMessage error={error} />
}
