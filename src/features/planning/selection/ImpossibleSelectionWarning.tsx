import { useAtomValue } from 'jotai'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModels } from '@/core/store/readers'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import { PlanningWarning } from '../board/PlanningWarning'
import { usePlanning } from '../board/planningContext'
import { findImpossibleChoices } from './selectionRules'
import { usePlanningSelection } from './usePlanningSelection'

/** Says what is wrong with the selection since a colleague changed something too. */
export function ImpossibleSelectionWarning() {
  const { t } = useI18n('modules.planning.selection')
  const { formatDate } = useLocale()
  const { shifts, atoms } = usePlanning()
  const { selection } = usePlanningSelection()
  // a night at the end of one week can overlap the first morning of the next
  const all = { ...useAtomValue(atoms.leftChoicesAtom).selection, ...selection }
  const { overfullShifts, doubleWorkerIds } = findImpossibleChoices(all, shifts)
  const workers = useSyncModels('workers', doubleWorkerIds)
  const nameOf = useNameOfWorker()
  const times = overfullShifts.map(({ starts_at }) => formatDate(starts_at, 'EEEEEE d MMM HH:mm'))
  return (
    <>
      {times.length > 0 && <PlanningWarning>{t('too-many', { shifts: times.join(', ') })}</PlanningWarning>}
      {workers.length > 0 && (
        <PlanningWarning>
          {t('overlapping', { count: workers.length, workers: workers.map(nameOf).join(', ') })}
        </PlanningWarning>
      )}
    </>
  )
}
