/*
 * Keeps the state behind the choice of workers for some shifts and derives from it who shows. A
 * search gives all workers; the rules in candidateRules divide them into categories and pools,
 * merge the groups that are on with those added by hand or in concept, and sort the outcome. Sort
 * order and distance are kept in local storage per view, the other choices only as long as the
 * component lives. With a pool given, the categories are passed over and everyone found shows.
 * Each step is memoized on the one before, so stable inputs matter.
 */
import { uniq } from 'es-toolkit'
import { useCallback, useMemo, useState } from 'react'
import { useLocalStorageValue } from '@/core/device/useLocalStorageValue'
import type { PlanningWorkerCategory } from '@/domain/planning/planningWorker'
import { usePlanningWorkerSearch } from '@/domain/planning/usePlanningWorkerSearch'
import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import {
  checkManualWorker,
  chooseCategories,
  listCategories,
  listPools,
  listShownWorkers,
  sortWorkers,
} from './candidateRules'
import type { PlanningCandidates } from './planningCandidates'
import { PlanningSortWorkersBy } from './sortWorkersBy'

export interface PlanningWorkersOptions {
  /** Keep the list in a memo: a new one starts a new search. */
  shifts: readonly Shift[]
  /** Then its members show, whatever the categories. */
  pool?: Pool
  /** Categories are switched on until so many workers show. */
  maxNumberOfWorkers?: number
  omitCategories?: readonly PlanningWorkerCategory[]
  /** Under which name the sort order and the distance are remembered. */
  viewKeyForLocalStorage?: string
  /** No category is on until someone switches it on. */
  disableAutoSelect?: boolean
  omitWorkerIds?: readonly RecordId[]
  onlyWorkersThatReceiveShiftAlerts?: boolean
}

/**
 * sortWorkers looks the key up and takes the entry apart, so a stored value that isn't one of the
 * keys would make it throw.
 */
const isSortKey = (value: unknown): value is PlanningSortWorkersBy =>
  PlanningSortWorkersBy.keys.some((key) => key === value)
const isDistance = (value: unknown): value is number => typeof value === 'number'
/**
 * One shared array, because a new empty one at each render would count as a change for the memos
 * that depend on it.
 */
const noCategories: PlanningWorkerCategory[] = []

/** The workers who come into question for some shifts, and which of them show in what order. */
export function usePlanningWorkers({
  shifts,
  pool,
  maxNumberOfWorkers = Math.max(25, 1.5 * shifts.length),
  omitCategories = noCategories,
  viewKeyForLocalStorage: viewKey = 'planning',
  disableAutoSelect = false,
  omitWorkerIds,
  onlyWorkersThatReceiveShiftAlerts,
}: PlanningWorkersOptions): PlanningCandidates {
  const search = { shifts, pool, omitWorkerIds, omitCategories, onlyWorkersThatReceiveShiftAlerts }
  const { workers: allWorkers, isWaiting, hasFailed, refresh } = usePlanningWorkerSearch(search)
  const storePools = useSyncFilteredModels('pools', { pool_type: 'Workers' })

  const [sortKey, setSortWorkersBy] = useLocalStorageValue(`${viewKey}:sort-workers-by`, isSortKey)
  const sortWorkersBy = sortKey ?? 'Availability'
  const [distance, setMaxDistance] = useLocalStorageValue(`${viewKey}:max-distance`, isDistance)
  // Only a missing value falls back to 50; a stored 0 stays 0.
  const maxDistance = distance ?? 50
  // Null means that nobody has chosen yet. An empty list is a choice too, so switching everything
  // off doesn't bring the automatic categories back.
  const [chosenCategories, setVisibleWorkerCategories] = useState<PlanningWorkerCategory[] | null>(null)
  const [visibleWorkerPoolIds, setVisibleWorkerPoolIds] = useState<RecordId[]>([])
  const [manuallyAddedWorkerIds, setManuallyAddedWorkerIds] = useState<RecordId[]>([])

  // The memo compares this text instead of the array, so a caller may pass a new list with the
  // same keys without the categories being made again.
  const omittedKeys = omitCategories.join()
  const workerCategories = useMemo(
    () =>
      pool
        ? []
        : listCategories(allWorkers, {
            omitted: omittedKeys.split(','),
            maxDistance,
            numberOfShifts: shifts.length,
          }),
    [pool, allWorkers, omittedKeys, maxDistance, shifts.length],
  )
  // Made with a pool given as well; the pool only changes who shows.
  const workerPools = useMemo(
    () => listPools(storePools, { allWorkers, maxDistance, shifts }),
    [storePools, allWorkers, maxDistance, shifts],
  )
  // Until someone chooses, the categories follow each new search and distance. The default goal is
  // 25 workers for 10 shifts, as 15 would be less, and 30 for 20 shifts.
  const visibleWorkerCategories = useMemo(() => {
    if (pool) return noCategories
    return (
      chosenCategories ??
      (disableAutoSelect ? noCategories : chooseCategories(workerCategories, maxNumberOfWorkers))
    )
  }, [pool, chosenCategories, disableAutoSelect, workerCategories, maxNumberOfWorkers])

  // With a pool the workers found are passed on as they are, so those added by hand get no mark
  // and workers in concept aren't added.
  const shownWorkers = useMemo(
    () =>
      pool
        ? allWorkers
        : listShownWorkers({
            allWorkers,
            groups: [
              ...workerCategories.filter(({ key }) => visibleWorkerCategories.includes(key)),
              ...workerPools.filter(({ id }) => visibleWorkerPoolIds.includes(id)),
            ],
            manuallyAddedWorkerIds,
            conceptWorkerIds: shifts.flatMap(({ worker_ids_in_concept }) => worker_ids_in_concept ?? []),
          }),
    [
      pool,
      allWorkers,
      workerCategories,
      workerPools,
      visibleWorkerCategories,
      visibleWorkerPoolIds,
      manuallyAddedWorkerIds,
      shifts,
    ],
  )
  // Sorting is a step of its own, so that another order doesn't put the groups together again.
  const workers = useMemo(() => sortWorkers(shownWorkers, sortWorkersBy), [shownWorkers, sortWorkersBy])

  const addWorker = useCallback<PlanningCandidates['addWorker']>(
    (workerOrId) => {
      // A number is looked up among the workers found; when it isn't there, undefined goes on and
      // the answer is NotPossibleForPlanning. A record is checked as it is given.
      const worker =
        typeof workerOrId === 'number' ? allWorkers.find(({ id }) => id === workerOrId) : workerOrId
      const answer = checkManualWorker(worker, { allWorkers, shifts })
      // Builds on the latest ids rather than on those of this render, so several additions in a
      // row all count; uniq keeps a repeated one from being listed twice. A refusal changes
      // nothing and is only returned.
      if (answer === true && worker) setManuallyAddedWorkerIds((ids) => uniq([...ids, worker.id]))
      return answer
    },
    [allWorkers, shifts],
  )
  // Takes away only the addition by hand: someone who is also in a visible group or in concept
  // keeps showing.
  const removeWorker = useCallback<PlanningCandidates['removeWorker']>(
    (worker) => setManuallyAddedWorkerIds((ids) => ids.filter((id) => id !== worker.id)),
    [],
  )

  return {
    workers,
    allWorkers,
    workerCategories,
    workerPools,
    visibleWorkerCategories,
    setVisibleWorkerCategories,
    visibleWorkerPoolIds,
    setVisibleWorkerPoolIds,
    addWorker,
    removeWorker,
    maxDistance,
    setMaxDistance,
    sortWorkersBy,
    setSortWorkersBy,
    manuallyAddedWorkerIds,
    isFindingWorkers: isWaiting,
    hasSearchFailed: hasFailed,
    refresh,
  }
}
