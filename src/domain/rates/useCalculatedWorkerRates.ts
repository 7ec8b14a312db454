import { useMemo } from 'react'
import { useSyncResources } from '@/core/store/readers'
import { useWebWorkerFunction } from '@/core/worker/useWebWorkerFunction'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { useDefaultWorkerHoursVatRate } from '@/domain/store/tenantSettings'
import { plainRecord, plainRecords } from '@/domain/worker/plainRecord'
import { workerRateResourceNames } from './types'
import type { WorkerRateInput } from './workerRate'

interface CalculatedWorkerRatesInput {
  worker: Worker
  /** Keep the list in a memo, as the options: new ones are calculated anew. */
  shifts: readonly Shift[]
  options?: Pick<WorkerRateInput, 'shiftIsAlreadyBooked'>
}

/** What a worker earns for each shift, by shift id, calculated in the background; null when it can't be said. */
export function useCalculatedWorkerRates({ worker, shifts, options }: CalculatedWorkerRatesInput) {
  const resources = useSyncResources(...workerRateResourceNames)
  const defaultVatRate = useDefaultWorkerHoursVatRate()
  const params = useMemo(
    () => ({
      shifts: shifts.map(plainRecord),
      worker: plainRecord(worker),
      resources: plainRecords(resources),
      defaultVatRate,
      ...options,
    }),
    [shifts, worker, resources, defaultVatRate, options],
  )
  const { result, isWaiting, refresh } = useWebWorkerFunction('calculateWorkerRates', params)
  return { rates: result, isCalculating: isWaiting, recalculate: refresh }
}
