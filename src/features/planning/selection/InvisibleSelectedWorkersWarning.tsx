/*
 * Compares the workers in the selection with those on the board and warns about the ones that are
 * missing there. The warning and the link inside its text both derive the missing ids from the
 * same hook, so the count and what a click adds agree. Once the added workers are on the board,
 * the difference is empty and the warning goes.
 */
import { difference, uniq } from 'es-toolkit'
import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { RecordId } from '@/domain/records/values'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { PlanningWarning } from '../board/PlanningWarning'
import { usePlanning } from '../board/planningContext'
import { listSelectedCells } from './selectionRules'
import { usePlanningSelection } from './usePlanningSelection'

function useHiddenWorkerIds(): RecordId[] {
  const { workers, allWorkers } = usePlanning()
  const { selection } = usePlanningSelection()
  // nobody shows before the first search is done
  if (!allWorkers.length) return []
  // A worker chosen on three shifts has three cells but counts once, and is added once.
  const selectedIds = uniq(listSelectedCells(selection).map(({ workerId }) => workerId))
  return difference(
    selectedIds,
    workers.map(({ id }) => id),
  )
}

function ShowHiddenWorkers({ children }: { children?: ReactNode }) {
  const { addWorker } = usePlanning()
  const hiddenIds = useHiddenWorkerIds()
  return (
    <LinkButton inline onClick={() => hiddenIds.forEach(addWorker)}>
      {children}
    </LinkButton>
  )
}

const tags = [ShowHiddenWorkers]

/** Says that workers are selected who don't show, and brings them back. */
export function InvisibleSelectedWorkersWarning() {
  const { t } = useI18n('modules.planning.toolbar')
  const count = useHiddenWorkerIds().length
  return count > 0 && <PlanningWarning>{t('invisible-workers', { count }, { tags })}</PlanningWarning>
}
