import { useMemo } from 'react'
import { useSyncResources } from '@/core/store/readers'
import { findClientRateAgreements, findWorkerRateAgreements } from '@/domain/rates/worker/agreements'
import type {
  Client,
  ClientRateAgreement,
  Location,
  Worker,
  WorkerRateAgreement,
} from '@/domain/records/people'

export type RateAgreementRecord = ClientRateAgreement | WorkerRateAgreement

/** Whose rate an agreement is about. */
export type RateAgreementModelType = 'ClientRateAgreement' | 'WorkerRateAgreement'

/** What the page around a list of rates is about. */
export interface RatesContext {
  client?: Client | null
  location?: Location | null
  worker?: Worker | null
}

/** Where there is a client or a location, the rates are what the client pays. */
export const getUsualModelType = ({
  client,
  location,
}: {
  client?: unknown
  location?: unknown
}): RateAgreementModelType => (client || location ? 'ClientRateAgreement' : 'WorkerRateAgreement')

/** All agreements that can count for a client, a location or a worker, by priority. */
export function useFittingRateAgreements(
  modelType: RateAgreementModelType,
  { client, location, worker }: RatesContext,
): RateAgreementRecord[] {
  const resources = useSyncResources(
    'clientRateAgreements',
    'workerRateAgreements',
    'salaryHouses',
    'shiftTypes',
    'shiftTypeSets',
  )
  return useMemo(() => {
    const search = { client, location, worker, resources }
    return modelType === 'WorkerRateAgreement'
      ? findWorkerRateAgreements(search)
      : findClientRateAgreements(search)
  }, [modelType, client, location, worker, resources])
}

/** Those of them that are listed with a client, a location or a worker. */
export function useListedRateAgreements(
  fitting: readonly RateAgreementRecord[],
  modelType: RateAgreementModelType,
  { worker }: RatesContext,
): readonly RateAgreementRecord[] {
  const workerId = modelType === 'ClientRateAgreement' ? worker?.id : undefined
  return useMemo(
    // those that name no workers belong to the client's page
    () => (workerId ? fitting.filter(({ rate }) => rate.worker_ids?.includes(workerId)) : fitting),
    [fitting, workerId],
  )
}
