/*
 * Derives a worker's menu state from one atom on the planning context that holds the open worker
 * or null. Opening another worker's menu therefore replaces the one before.
 */
import { useSetAtom } from 'jotai'
import { usePlainAtomValue } from '@/core/util/usePlainAtomValue'
import type { PlanningWorker } from '@/domain/planning/planningWorker'
import { usePlanning } from '../board/planningContext'

/** Whether a worker's menu is open; one at a time is. */
export function useWorkerMenuState(worker: PlanningWorker) {
  const { showContextMenuForWorkerAtom } = usePlanning().atoms
  const openWorker = usePlainAtomValue(showContextMenuForWorkerAtom)
  const setOpenWorker = useSetAtom(showContextMenuForWorkerAtom)
  // Compared by id, so a renewed worker object still counts as the same.
  const isOpen = openWorker?.id === worker.id
  return {
    isOpen,
    toggle: () => setOpenWorker(isOpen ? null : worker),
    close: () => setOpenWorker(null),
  }
}
