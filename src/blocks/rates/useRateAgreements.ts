import { useMemo } from 'react'
import { useSyncResources } from '@/core/store/readers'
import { findClientRateAgreements, findWorkerRateAgreements } from '@/domain/rates/agreements'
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

/** The agreements that can count for a client, a location or a worker, by priority. */
export function useRateAgreements(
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
    if (modelType === 'WorkerRateAgreement') return findWorkerRateAgreements(search)
    const agreements = findClientRateAgreements(search)
    // those that name no workers belong to the client's page
    return worker ? agreements.filter(({ rate }) => rate.worker_ids?.includes(worker.id)) : agreements
  }, [modelType, client, location, worker, resources])
}
