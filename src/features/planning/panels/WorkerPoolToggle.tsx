/*
 * A toggle for one worker pool, which adds its id to the visible pools of the planning context or
 * removes it. Unlike the toggle for a category, it never asks for confirmation.
 */
import { differenceBy } from 'es-toolkit'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { usePlanning } from '../board/planningContext'
import type { WorkerPoolEntry } from '../candidates/planningCandidates'

/** Brings the members of a pool onto the board, or takes them off. */
export function WorkerPoolToggle({ pool }: { pool: WorkerPoolEntry }) {
  const { workers, visibleWorkerPoolIds: visibleIds, setVisibleWorkerPoolIds } = usePlanning()
  // An empty pool shows as off, even if its id is among the visible ones.
  const isOn = visibleIds.includes(pool.id) && pool.workers.length > 0
  const others = visibleIds.filter((id) => id !== pool.id)
  // When off, the count leaves out members who are already on the board: 8 members of whom 3 are
  // there gives 5.
  return (
    <Toggle
      color="secondary"
      isChecked={isOn}
      isDisabled={!pool.workers.length}
      onChange={(switchOn) => setVisibleWorkerPoolIds(switchOn ? [...others, pool.id] : others)}
      label={<span>{pool.title}</span>}
      labelIcon={modelIcons.worker.icon}
      labelIconColor={isOn ? 'success' : 'muted'}
      count={(isOn ? pool.workers : differenceBy(pool.workers, workers, ({ id }) => id)).length}
    />
  )
}
