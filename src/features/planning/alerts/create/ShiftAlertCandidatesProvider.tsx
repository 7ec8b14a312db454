/*
 * Searches workers for the chosen shifts, narrows them to those who may be called, and shares the
 * result by context. The finder delivers the workers, isAlertCandidate judges each of them once,
 * and the resulting set of ids then filters every list in the same way. Workers added by hand and
 * the switches of the filter are held here as well and weigh in that judgement.
 */
import { sortBy } from 'es-toolkit'
import { type ReactNode, useCallback, useMemo, useState } from 'react'
import { useSyncResource } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import { hasSameMembers, useSteadyValue } from '@/core/util/useSteadyValue'
import type { PlanningWorkerCategory } from '@/domain/planning/planningWorker'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import type { PlanningCandidates } from '../../candidates/planningCandidates'
import { usePlanningWorkers } from '../../candidates/usePlanningWorkers'
import { PlanningCellRatesProvider } from '../../rates/PlanningCellRatesProvider'
import { findRespondedWorkers, isAlertCandidate, listUncalledWorkers } from './alertCandidateRules'
import { type ShiftAlertCandidates, ShiftAlertCandidatesContext } from './alertCandidates'
import { useCreateShiftAlert } from './alertWizard'
import { useSelectedAlertShifts } from './useSelectedAlertShifts'

const omitCategories: readonly PlanningWorkerCategory[] = ['Available']
/**
 * One constant array, so the finder gets the same object on each render while there is nothing to
 * look for.
 */
const noShifts: readonly Shift[] = []

/** Finds the workers who may be called for the chosen shifts. */
export function ShiftAlertCandidatesProvider({ children }: { children?: ReactNode }) {
  const { shifts: visibleShifts, currentStep } = useCreateShiftAlert()
  const { shifts, problem, audiencePool } = useSelectedAlertShifts()
  // A problem with the chosen shifts stops the search just as the first step does: both pass on an
  // empty list.
  const finder = usePlanningWorkers({
    // while staff still choose the shifts, nobody is looked for
    shifts: currentStep === 'shifts' || problem ? noShifts : shifts,
    omitCategories,
    viewKeyForLocalStorage: 'create-shift-alerts',
    disableAutoSelect: true,
    onlyWorkersThatReceiveShiftAlerts: true,
  })
  const { allWorkers: unfilteredWorkers } = finder
  const { added, addWorker } = useAddedWorkers(finder)
  const optations = useSyncResource('optations')
  const { switches, setters } = useSwitches()

  // Judged on the unfiltered workers and kept as ids, because the same worker appears in several
  // lists. The moment in now is taken when one of the dependencies changes, and stays the same
  // between those.
  const candidateIds = useMemo(() => {
    const surroundings = {
      numberOfShifts: shifts.length,
      audiencePool,
      respondedWorkerIds: findRespondedWorkers(optations, shifts),
      manuallyAddedWorkerIds: listUncalledWorkers(added, unfilteredWorkers),
      switches,
      now: new Date(),
    }
    const candidates = unfilteredWorkers.filter((worker) => isAlertCandidate(worker, surroundings))
    return new Set(candidates.map(({ id }) => id))
  }, [unfilteredWorkers, shifts, audiencePool, optations, added, switches])

  // Every list goes through the same set, so a worker can't be in one and be refused in another.
  // Categories and pools stay in place when they end up empty; only their workers are filtered.
  const lists = useMemo(() => {
    const onlyCandidates = <Each extends { id: number }>(workers: readonly Each[]) =>
      workers.filter(({ id }) => candidateIds.has(id))
    // For an audience pool of one of these two types, just that pool remains among the pools; for
    // another type, or without an audience pool, they all stay.
    const isForPool = audiencePool?.pool_type === 'Planning' || audiencePool?.pool_type === 'Workers'
    return {
      allWorkers: onlyCandidates(unfilteredWorkers),
      workerCategories: finder.workerCategories.map((entry) => ({
        ...entry,
        workers: onlyCandidates(entry.workers),
      })),
      workerPools: finder.workerPools
        .filter(({ id }) => !isForPool || id === audiencePool.id)
        .map((pool) => ({ ...pool, workers: onlyCandidates(pool.workers) })),
      workers: sortBy(onlyCandidates(finder.workers), [getWorkerName]),
    }
  }, [
    candidateIds,
    unfilteredWorkers,
    finder.workerCategories,
    finder.workerPools,
    finder.workers,
    audiencePool,
  ])

  // The order matters: the lists replace those of the finder under the same names, and addWorker
  // replaces the finder's own, which wouldn't remember who was added by hand. unfilteredWorkers
  // keeps the list from before the judgement, so readers can tell "nobody found" from "all
  // filtered out".
  const candidates: ShiftAlertCandidates = {
    ...finder,
    ...lists,
    ...switches,
    ...setters,
    unfilteredWorkers,
    addWorker,
  }
  // candidates is a new object on each render, so it goes through useSteadyValue before it reaches
  // the readers. The rates get all visible shifts, not just the chosen ones.
  return (
    <ShiftAlertCandidatesContext value={useSteadyValue(candidates, hasSameMembers)}>
      <PlanningCellRatesProvider shifts={visibleShifts}>{children}</PlanningCellRatesProvider>
    </ShiftAlertCandidatesContext>
  )
}

/** Who was added by hand, each with the newest alert of that moment: a colleague may call them before staff do. */
function useAddedWorkers({ addWorker: addToFinder }: Pick<PlanningCandidates, 'addWorker'>) {
  const alerts = useSyncResource('shiftAlerts')
  const [added, setAdded] = useState<ReadonlyMap<RecordId, RecordId>>(new Map())
  // Keeps the contract of the finder's addWorker, including its answer, so callers needn't know
  // that something is recorded on the way.
  const addWorker = useCallback<PlanningCandidates['addWorker']>(
    (worker) => {
      const answer = addToFinder(worker)
      // The highest id counts as the newest: of alerts 4, 9 and 7 that is 9, and without alerts it
      // is 0.
      const newestAlert = alerts.reduce((newest, { id }) => Math.max(newest, id), 0)
      const workerId = typeof worker === 'number' ? worker : worker.id
      // Only a plain true is recorded; another answer just goes back to the caller. The map is
      // copied because React compares by identity, and adding the same worker again puts the newer
      // alert in place of the old one.
      if (answer === true) setAdded((known) => new Map(known).set(workerId, newestAlert))
      return answer
    },
    [addToFinder, alerts],
  )
  return { added, addWorker }
}

/**
 * All four start off and last as long as the provider is mounted, so they survive a change of
 * step.
 */
function useSwitches() {
  const [showOnlyAvailableWorkers, setShowOnlyAvailableWorkers] = useState(false)
  const [showUnavailableWorkers, setShowUnavailableWorkers] = useState(false)
  const [showWorkersWithRecentShiftAlert, setShowWorkersWithRecentShiftAlert] = useState(false)
  const [showOnlyPushNotifications, setShowOnlyPushNotifications] = useState(false)
  // The switches are a dependency of the judgement above, hence useSteadyValue: a fresh object
  // each time would judge all workers on each render. The setters need no such care, as React
  // keeps each of them the same.
  return {
    switches: useSteadyValue({
      showOnlyAvailableWorkers,
      showUnavailableWorkers,
      showWorkersWithRecentShiftAlert,
      showOnlyPushNotifications,
    }),
    setters: {
      setShowOnlyAvailableWorkers,
      setShowUnavailableWorkers,
      setShowWorkersWithRecentShiftAlert,
      setShowOnlyPushNotifications,
    },
  }
}
