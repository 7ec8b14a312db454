import { sortBy } from 'es-toolkit'
import { type ReactNode, useMemo, useState } from 'react'
import { useSyncResource } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import { hasSameMembers, useSteadyValue } from '@/core/util/useSteadyValue'
import type { PlanningWorkerCategory } from '@/domain/planning/planningWorker'
import type { Shift } from '@/domain/records/shifts'
import { usePlanningWorkers } from '../../candidates/usePlanningWorkers'
import { PlanningCellRatesProvider } from '../../rates/PlanningCellRatesProvider'
import { findRespondedWorkers, isAlertCandidate } from './alertCandidateRules'
import { type ShiftAlertCandidates, ShiftAlertCandidatesContext } from './alertCandidates'
import { useCreateShiftAlert } from './alertWizard'
import { useSelectedAlertShifts } from './useSelectedAlertShifts'

const omitCategories: readonly PlanningWorkerCategory[] = ['Available']
const noShifts: readonly Shift[] = []

/** Finds the workers who may be called for the chosen shifts. */
export function ShiftAlertCandidatesProvider({ children }: { children?: ReactNode }) {
  const { shifts: visibleShifts, currentStep } = useCreateShiftAlert()
  const { shifts, problem, audiencePool } = useSelectedAlertShifts()
  const finder = usePlanningWorkers({
    // while staff still choose the shifts, nobody is looked for
    shifts: currentStep === 'shifts' || problem ? noShifts : shifts,
    omitCategories,
    viewKeyForLocalStorage: 'create-shift-alerts',
    disableAutoSelect: true,
    onlyWorkersThatReceiveShiftAlerts: true,
  })
  const { allWorkers: unfilteredWorkers, manuallyAddedWorkerIds } = finder
  const optations = useSyncResource('optations')
  const { switches, setters } = useSwitches()

  const candidateIds = useMemo(() => {
    const surroundings = {
      numberOfShifts: shifts.length,
      audiencePool,
      respondedWorkerIds: findRespondedWorkers(optations, shifts),
      manuallyAddedWorkerIds,
      switches,
      now: new Date(),
    }
    const candidates = unfilteredWorkers.filter((worker) => isAlertCandidate(worker, surroundings))
    return new Set(candidates.map(({ id }) => id))
  }, [unfilteredWorkers, shifts, audiencePool, optations, manuallyAddedWorkerIds, switches])

  const lists = useMemo(() => {
    const onlyCandidates = <Each extends { id: number }>(workers: readonly Each[]) =>
      workers.filter(({ id }) => candidateIds.has(id))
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

  const candidates: ShiftAlertCandidates = { ...finder, ...lists, ...switches, ...setters, unfilteredWorkers }
  return (
    <ShiftAlertCandidatesContext value={useSteadyValue(candidates, hasSameMembers)}>
      <PlanningCellRatesProvider shifts={visibleShifts}>{children}</PlanningCellRatesProvider>
    </ShiftAlertCandidatesContext>
  )
}

function useSwitches() {
  const [showOnlyAvailableWorkers, setShowOnlyAvailableWorkers] = useState(false)
  const [showUnavailableWorkers, setShowUnavailableWorkers] = useState(false)
  const [showWorkersWithRecentShiftAlert, setShowWorkersWithRecentShiftAlert] = useState(false)
  const [showOnlyPushNotifications, setShowOnlyPushNotifications] = useState(false)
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
