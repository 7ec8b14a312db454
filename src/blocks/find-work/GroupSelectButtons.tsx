/*
 * Offers buttons that change the shared selection for one group of shifts: all or none of them, or
 * just those the worker is available for. Both work out a new list of ids from the current one and
 * write it to the selection atom.
 */
import { difference, union } from 'es-toolkit/array'
import { useAtom } from 'jotai'
import { useI18n } from '@/core/i18n/useI18n'
import type { FindWorkShift } from '@/domain/find-work/context'
import { Button } from '@/ui/buttons/Button'
import type { SelectionContextValue } from '@/ui/selection/context'

interface GroupSelectButtonsProps {
  shifts: readonly FindWorkShift[]
  selection: SelectionContextValue
}

const idsOf = (shifts: readonly FindWorkShift[]) => shifts.map(({ id }) => id)

/** Selects shifts of a group at once; the selection in other groups stays as it is. */
export function GroupSelectButtons({ shifts, selection: { selectionAtom } }: GroupSelectButtonsProps) {
  const { t } = useI18n('worker.shifts.select')
  const [selection, setSelection] = useAtom(selectionAtom)
  // a worker can't be at two places at once
  const selectable = shifts.filter(({ conflictingBookedShift }) => !conflictingBookedShift)
  const available = selectable.filter(({ isAvailable }) => isAvailable)
  // The length is checked because every is true for an empty list, which would label the button
  // "none" while nothing can be chosen.
  const areAllSelected = selectable.length > 0 && selectable.every(({ id }) => selection.includes(id))

  // Only selectable ids are touched, so an answered shift that now clashes stays selected and its
  // answer isn't withdrawn by accident.
  const toggleAll = () =>
    setSelection((areAllSelected ? difference : union)<number | string>(selection, idsOf(selectable)))
  // Replaces the choice within this group: with 40, 1 and 2 selected and only 1 available, 40 and
  // 1 remain.
  const selectAvailable = () =>
    setSelection([...difference<number | string>(selection, idsOf(shifts)), ...idsOf(available)])

  if (shifts.length < 2) return null
  return (
    <>
      <Button
        plain
        icon="check-square"
        label={t(areAllSelected ? 'none' : 'all')}
        disabled={!selectable.length}
        onClick={toggleAll}
      />
      {available.length > 0 && (
        <Button plain variant="success" icon="thumbs-up" label={t('available')} onClick={selectAvailable} />
      )}
    </>
  )
}
