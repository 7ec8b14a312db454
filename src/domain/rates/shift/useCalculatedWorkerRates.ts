import { useEffect, useMemo } from 'react'
import { useOptionalSyncResource, useSyncResources } from '@/core/store/readers'
import { useWebWorkerFunction } from '@/core/worker/useWebWorkerFunction'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { useDefaultWorkerHoursVatRate } from '@/domain/store/tenantSettings'
import { plainRecord, plainRecords } from '@/domain/worker/plainRecord'
import { workerRateResourceNames } from '../types'
import type { WorkerRateInput } from '../worker/workerRate'

interface CalculatedWorkerRatesInput {
  worker: Worker
  /** Keep the list in a memo, as the options: new ones are calculated anew. */
  shifts: readonly Shift[]
  options?: Pick<WorkerRateInput, 'shiftIsAlreadyBooked'>
}

/** In milliseconds, after the background worker could not be loaded. */
const retryPause = 10_000

/** What a worker earns for each shift, by shift id, calculated in the background; null when it can't be said. */
export function useCalculatedWorkerRates({ worker, shifts, options }: CalculatedWorkerRatesInput) {
  const resources = useSyncResources(...workerRateResourceNames)
  const placements = useOptionalSyncResource('placements')
  const placementTypes = useOptionalSyncResource('placementTypes')
  const defaultVatRate = useDefaultWorkerHoursVatRate()
  const params = useMemo(
    () => ({
      shifts: shifts.map(plainRecord),
      worker: plainRecord(worker),
      resources: plainRecords({ ...resources, placements, placementTypes }),
      defaultVatRate,
      ...options,
    }),
    [shifts, worker, resources, placements, placementTypes, defaultVatRate, options],
  )
  const { result, isWaiting, hasFailed, refresh } = useWebWorkerFunction('calculateWorkerRates', params)
  // a shift without a rate looks as if none was agreed
  useEffect(() => {
    if (!hasFailed || isWaiting) return
    const timer = setTimeout(refresh, retryPause)
    return () => clearTimeout(timer)
  }, [hasFailed, isWaiting, refresh])
  return { rates: result, isCalculating: isWaiting, recalculate: refresh }
}
