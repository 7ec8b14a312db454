import type { PlanningWorker, PlanningWorkerCategory } from '@/domain/planning/planningWorker'
import type { Worker } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { RecordId } from '@/domain/records/values'
import type { PlanningSortWorkersBy } from './sortWorkersBy'

/** A row of the board. */
export interface PlannedWorker extends PlanningWorker {
  is_manually_added_to_planning?: boolean
}

export interface WorkerCategoryEntry {
  key: PlanningWorkerCategory
  category: (typeof PlanningWorkerCategory)['enum'][PlanningWorkerCategory]
  workers: PlanningWorker[]
}

export interface WorkerPoolEntry extends Pool {
  workers: PlanningWorker[]
}

/** The workers who come into question for some shifts, and which of them show. */
export interface PlanningCandidates {
  /** Those who show, sorted. */
  workers: PlannedWorker[]
  allWorkers: PlanningWorker[]
  workerCategories: WorkerCategoryEntry[]
  workerPools: WorkerPoolEntry[]
  visibleWorkerCategories: PlanningWorkerCategory[]
  setVisibleWorkerCategories: (keys: PlanningWorkerCategory[]) => void
  visibleWorkerPoolIds: RecordId[]
  setVisibleWorkerPoolIds: (ids: RecordId[]) => void
  addWorker: (worker: Worker | RecordId) => true | 'DoesNotHaveRole' | 'NotPossibleForPlanning'
  removeWorker: (worker: Pick<Worker, 'id'>) => void
  /** In kilometres. */
  maxDistance: number
  setMaxDistance: (distance: number | null) => void
  sortWorkersBy: PlanningSortWorkersBy
  setSortWorkersBy: (key: PlanningSortWorkersBy) => void
  manuallyAddedWorkerIds: RecordId[]
  isFindingWorkers: boolean
  /** The latest search gave no answer; the workers are those of the one before. */
  hasSearchFailed: boolean
  refresh: () => void
}
