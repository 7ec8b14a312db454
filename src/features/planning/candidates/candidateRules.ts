/*
 * Decides which workers can be offered for some shifts and in what order, as plain functions
 * without state. listCategories and listPools divide the workers found into groups, and
 * chooseCategories picks the categories to start with. listShownWorkers then merges the groups
 * that are on with the workers added by hand or in concept, and sortWorkers orders the result.
 * chooseCategories relies on the order in which listCategories returns its entries.
 */
import { keyBy, orderBy, uniqBy } from 'es-toolkit'
import { getWorkerName } from '@/core/titles/personName'
import { joinFields } from '@/core/util/joinFields'
import { type PlanningWorker, PlanningWorkerCategory } from '@/domain/planning/planningWorker'
import type { Worker } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import type { PlannedWorker, WorkerCategoryEntry, WorkerPoolEntry } from './planningCandidates'
import { PlanningSortWorkersBy, type WorkerSortValue } from './sortWorkersBy'

/** A worker without an active account can still be asked, so that doesn't count. */
const isBlockedEverywhere = ({ blocked_shifts }: PlanningWorker, numberOfShifts: number): boolean =>
  blocked_shifts.length === numberOfShifts &&
  blocked_shifts.every(({ reason }) => reason !== 'WorkerAccountIsNotActive')

interface CategoryOptions {
  omitted: readonly string[]
  maxDistance: number
  /**
   * Has to count the same shifts that blocked_shifts is about, since being blocked for all of them
   * is found by comparing the two numbers.
   */
  numberOfShifts: number
}

/** Each worker in the first category that applies; the highest priority first. */
export function listCategories(
  allWorkers: readonly PlanningWorker[],
  { omitted, maxDistance, numberOfShifts }: CategoryOptions,
): WorkerCategoryEntry[] {
  // An unknown distance counts as 0, so it never keeps a worker out.
  const isNear = ({ distance_to_location }: PlanningWorker) => (distance_to_location ?? 0) <= maxDistance
  const entries = PlanningWorkerCategory.keys
    .filter((key) => !omitted.includes(key))
    .map((key) => {
      // Only the first key of a worker counts. Someone whose first category is omitted, or turns
      // them down for distance or blocked shifts, isn't tried in the next one and is in no
      // category.
      const category = PlanningWorkerCategory.enum[key]
      const workers = allWorkers.filter(
        (worker) =>
          worker.categories[0] === key &&
          (category.ignoreMaxDistance || isNear(worker)) &&
          (category.ignoreBlockedShifts || !isBlockedEverywhere(worker, numberOfShifts)),
      )
      return { key, category, workers }
    })
  return orderBy(entries, [({ category }) => category.priority], ['desc'])
}

interface Surroundings {
  allWorkers: readonly PlanningWorker[]
  shifts: readonly Pick<Shift, 'role_id'>[]
}

const hasRoleOf = ({ role_ids }: Pick<Worker, 'role_ids'>, shifts: Surroundings['shifts']): boolean =>
  shifts.some(({ role_id }) => role_ids?.includes(role_id))

/** Pools with those of their members who can work some of the shifts. */
export function listPools(
  pools: readonly Pool[],
  { allWorkers, shifts, maxDistance }: Surroundings & { maxDistance: number },
): WorkerPoolEntry[] {
  const workersById = keyBy(allWorkers, ({ id }) => id)
  // Stricter than the categories: a distance equal to the maximum is already too far, and a
  // missing account blocks like any other reason. One free shift is enough, and with no shifts at
  // all nobody passes.
  const isPossible = (worker: PlanningWorker) =>
    (worker.distance_to_location ?? -1) < maxDistance &&
    worker.blocked_shifts.length < shifts.length &&
    hasRoleOf(worker, shifts)
  // Keeps the order of the members and drops those who aren't among the workers found.
  return pools.map((pool) => ({
    ...pool,
    workers: (pool.members ?? []).flatMap(({ worker_id }) => workersById[worker_id] ?? []).filter(isPossible),
  }))
}

/** The categories that are on by themselves: as many as it takes to show enough workers. */
export function chooseCategories(
  categories: readonly WorkerCategoryEntry[],
  enoughWorkers: number,
): PlanningWorkerCategory[] {
  const chosen: PlanningWorkerCategory[] = []
  // A set, so that a worker who is in several entries counts once towards the goal.
  const workerIds = new Set<RecordId>()
  for (const { key, category, workers } of categories) {
    // The first category is taken even when it doesn't switch on by itself, so that something
    // shows.
    if (!category.autoEnable && chosen.length > 0) continue
    chosen.push(key)
    for (const { id } of workers) workerIds.add(id)
    // Checked after adding, so the category that reaches the goal is on as a whole: 15 workers and
    // then 20 give 35 for a goal of 25.
    if (workerIds.size >= enoughWorkers) break
  }
  return chosen
}

/** Whether someone can be added by hand, or why not. */
export function checkManualWorker(
  worker: Pick<Worker, 'id' | 'role_ids'> | undefined,
  { allWorkers, shifts }: Surroundings,
): true | 'DoesNotHaveRole' | 'NotPossibleForPlanning' {
  if (!worker) return 'NotPossibleForPlanning'
  // Comes before the search in the list, so someone who lacks the role hears that reason even when
  // they weren't found either.
  if (!hasRoleOf(worker, shifts)) return 'DoesNotHaveRole'
  return allWorkers.some(({ id }) => id === worker.id) || 'NotPossibleForPlanning'
}

interface ShownWorkers {
  allWorkers: readonly PlanningWorker[]
  /** The categories and pools that are on. */
  groups: readonly { workers: readonly PlanningWorker[] }[]
  manuallyAddedWorkerIds: readonly RecordId[]
  conceptWorkerIds: readonly RecordId[]
}

/** Everyone once, also those who were added by hand or are in concept. */
export function listShownWorkers({
  allWorkers,
  groups,
  manuallyAddedWorkerIds,
  conceptWorkerIds,
}: ShownWorkers): PlannedWorker[] {
  const workersById = keyBy(allWorkers, ({ id }) => id)
  // Ids that the latest search didn't find are skipped here, so they stay remembered without
  // giving a row.
  const others = [...manuallyAddedWorkerIds, ...conceptWorkerIds].flatMap((id) => workersById[id] ?? [])
  // The first occurrence stays, so the groups set the order, followed by those added by hand and
  // those in concept.
  const shown = uniqBy([...groups.flatMap(({ workers }) => workers), ...others], ({ id }) => id)
  return shown.map((worker) =>
    joinFields(worker, { is_manually_added_to_planning: manuallyAddedWorkerIds.includes(worker.id) }),
  )
}

/** Those without a value come last. */
function compareValues(one: WorkerSortValue, other: WorkerSortValue): number {
  // Also covers two missing values, which tie and so keep the order they had.
  if (one === other) return 0
  if (one === undefined || one === null) return 1
  if (other === undefined || other === null) return -1
  return one < other ? -1 : 1
}

/**
 * Computes each value once before sorting. The sort is stable and works on a new array, so earlier
 * orders survive among equals and the caller's list stays as it was.
 */
const sortByValue = <Each extends PlanningWorker>(
  workers: readonly Each[],
  getValue: (worker: PlanningWorker) => WorkerSortValue,
): Each[] =>
  workers
    .map((worker) => ({ worker, value: getValue(worker) }))
    .sort((one, other) => compareValues(one.value, other.value))
    .map(({ worker }) => worker)

/** By the chosen value; equal ones by availability, then by name. */
export function sortWorkers<Each extends PlanningWorker>(
  workers: readonly Each[],
  sortKey: PlanningSortWorkersBy,
): Each[] {
  const { getValue, reverse } = PlanningSortWorkersBy.enum[sortKey]
  // The least important order comes first, because each later sort keeps it only among equals.
  const byName = sortByValue(workers, (worker) => getWorkerName(worker).toLowerCase())
  const byScore = sortByValue(byName, ({ availability_score }) => -availability_score)
  const sorted = sortByValue(byScore, getValue)
  // Turns the ties around too. With scores of 2 for Anna, 2 for bea and 5 for Cas the ascending
  // order is Anna, bea, Cas, and reversed it is Cas, bea, Anna.
  return reverse ? sorted.reverse() : sorted
}
