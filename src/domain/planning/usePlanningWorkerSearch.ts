import { useMemo } from 'react'
import { useSyncResources } from '@/core/store/readers'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import { useWebWorkerFunction } from '@/core/worker/useWebWorkerFunction'
import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'
import { useTenantSettings } from '@/domain/store/tenantSettings'
import type { PlanningWorker } from './planningWorker'
import type { PlanningSearch } from './search'
import {
  joinPlanningWorkers,
  pickCandidateResources,
  pickPlannedShift,
  planningResourceNames,
} from './searchRecords'

interface PlanningWorkerSearch
  extends Pick<PlanningSearch, 'omitWorkerIds' | 'omitCategories' | 'onlyWorkersThatReceiveShiftAlerts'> {
  /** Keep the list in a memo: a new one starts a new search. */
  shifts: readonly Shift[]
  pool?: Pool | null
}

const noWorkers: PlanningWorker[] = []

/** The workers who come into question for some shifts, found in the background and kept up to date. */
export function usePlanningWorkerSearch(search: PlanningWorkerSearch) {
  const { shifts, pool, onlyWorkersThatReceiveShiftAlerts } = search
  const resources = useSyncResources(...planningResourceNames)
  const tenantMatchingSettings = useTenantSettings('Matching')
  // a new list with the same content starts no search
  const omitWorkerIds = useSteadyValue(search.omitWorkerIds)
  const omitCategories = useSteadyValue(search.omitCategories)
  // most of what colleagues change is about other shifts
  const candidateResources = useSteadyValue(
    useMemo(() => pickCandidateResources(resources, shifts), [resources, shifts]),
  )
  const params = useMemo(
    (): PlanningSearch => ({
      shifts: shifts.map(pickPlannedShift),
      pool: pool && { members: pool.members?.map(({ worker_id }) => ({ worker_id })) },
      omitWorkerIds,
      omitCategories,
      tenantMatchingSettings,
      onlyWorkersThatReceiveShiftAlerts,
      resources: candidateResources,
    }),
    [
      shifts,
      pool,
      omitWorkerIds,
      omitCategories,
      tenantMatchingSettings,
      onlyWorkersThatReceiveShiftAlerts,
      candidateResources,
    ],
  )
  const { result, isWaiting, hasFailed, refresh } = useWebWorkerFunction('getPlanningWorkers', params)
  const { workers: storeWorkers, pools, relationships } = resources
  const workers = useMemo(
    () => (result ? joinPlanningWorkers(result, { workers: storeWorkers, pools, relationships }) : noWorkers),
    [result, storeWorkers, pools, relationships],
  )
  return { workers, isWaiting, hasFailed, refresh }
}
