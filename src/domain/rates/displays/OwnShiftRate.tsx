import type { Shift } from '@/domain/records/shifts'
import { useAuthenticatedWorker } from '@/domain/workers/useAuthenticatedWorker'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { useWorkerShiftRate } from '../worker/useWorkerShiftRate'
import { EffectiveRatesBar } from './EffectiveRatesBar'

/** What the signed-in worker earns for a shift that they are booked on. */
export function OwnShiftRate({ shift }: { shift: Shift }) {
  const { rate, error } = useWorkerShiftRate(shift, useAuthenticatedWorker(), true)
  return rate ? <EffectiveRatesBar rate={rate} shift={shift} /> : <ErrorMessage error={error} />
}
