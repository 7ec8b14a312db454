/*
 * Reads four synced collections from the store and passes them, with the caller's situation, to
 * `findWorkerRateAgreements`. The hook holds no rules of its own, and memoises the result on its
 * inputs.
 */
import { useMemo } from 'react'
import { useSyncResource } from '@/core/store/readers'
import type { WorkerRateAgreement } from '@/domain/records/people'
import { findWorkerRateAgreements, type WorkerRateAgreementSearch } from './agreements'

/** The agreements on a worker's rate that fit the situation, by priority. @public */
export function useWorkerRateAgreements({
  worker,
  client,
  location,
  shift,
  date,
  role,
  shiftTypeSet,
  payoutMethod,
}: Omit<WorkerRateAgreementSearch, 'resources'>): WorkerRateAgreement[] {
  const workerRateAgreements = useSyncResource('workerRateAgreements')
  const shiftTypeSets = useSyncResource('shiftTypeSets')
  const shiftTypes = useSyncResource('shiftTypes')
  const salaryHouses = useSyncResource('salaryHouses')
  // The object is itself a dependency of the search below, so it has to stay the same between
  // renders; a fresh one each time would repeat the search.
  const resources = useMemo(
    () => ({ workerRateAgreements, shiftTypeSets, shiftTypes, salaryHouses }),
    [workerRateAgreements, shiftTypeSets, shiftTypes, salaryHouses],
  )
  return useMemo(
    () =>
      findWorkerRateAgreements({
        worker,
        client,
        location,
        shift,
        date,
        role,
        shiftTypeSet,
        payoutMethod,
        resources,
      }),
    [worker, client, location, shift, date, role, shiftTypeSet, payoutMethod, resources],
  )
}
