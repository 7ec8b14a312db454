/*
 * Keeps the chosen cells in step with shifts and workers that change underneath them. At each
 * change it joins the board's selection with the choices waiting from other periods, strips what
 * is booked or deleted, and warns of cells whose shift is gone. The rest is carried over to the
 * new shifts and split again between the board's atom and the waiting one.
 */
import { differenceBy } from 'es-toolkit'
import { useAtomValue, useStore } from 'jotai'
import { useEffectEvent, useLayoutEffect, useRef } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncContext } from '@/core/store/context'
import { useSyncModels, useSyncResource } from '@/core/store/readers'
import type { Shift } from '@/domain/records/shifts'
import { isOpenShift } from '@/domain/shifts/rules'
import { useExistingConcepts } from '@/domain/shifts/useExistingConcepts'
import type { PlanningAtoms } from '../board/planningContext'
import { pickLeftChoices, pickShifts } from './leftChoices'
import type { PlanningSelectionCell } from './selection'
import {
  followShifts,
  listAwaitedConcepts,
  listLostCells,
  withoutBooked,
  withoutDeleted,
} from './selectionRules'

/** Says which choices went with their shift. */
function useLostCellsMessage(): (cells: readonly PlanningSelectionCell[]) => void {
  const { t } = useI18n('modules.planning.selection')
  const { formatDate } = useLocale()
  const feedback = useFeedback()
  // The set names a start time once, while the count is of cells: three workers lost on one shift
  // give a count of 3 and one time.
  return (cells) => {
    if (!cells.length) return
    const times = new Set(cells.map(({ startsAt }) => formatDate(startsAt, 'EEEEEE d MMM HH:mm')))
    feedback?.toast.warn(t('lost', { count: cells.length, shifts: [...times].join(', ') }), {
      autoClose: false,
    })
  }
}

interface BoardShifts {
  shifts: readonly Shift[]
  /** Those that the selection began with. */
  firstShifts: readonly Shift[]
  period?: string
  atoms: Pick<PlanningAtoms, 'selectionAtom' | 'leftChoicesAtom' | 'savedConceptsAtom'>
}

/** Makes a board's selection follow its shifts; what was chosen in another period waits there. */
export function useSelectionOfShifts({ shifts, firstShifts, period, atoms }: BoardShifts): void {
  const store = useStore()
  // Starts with the shifts the selection was made on, so the first run already compares those with
  // the current ones.
  const followed = useRef<{ shifts: readonly Shift[]; period?: string }>({ shifts: firstShifts, period })
  const showLostCells = useLostCellsMessage()
  const leftIds = useAtomValue(atoms.leftChoicesAtom).shifts.map(({ id }) => id)
  const leftShifts = useExistingConcepts(useSyncModels('shifts', leftIds))
  const shiftsAtom = useSyncContext()?.resources.shifts?.state.all
  const workers = useSyncResource('workers')

  const follow = useEffectEvent(() => {
    // Read before the next line overwrites it; otherwise before and after would be the same shifts
    // and no change would be seen.
    const { shifts: before, period: earlierPeriod } = followed.current
    followed.current = { shifts, period }
    const left = store.get(atoms.leftChoicesAtom)
    const saved = store.get(atoms.savedConceptsAtom)
    const allShifts = shiftsAtom ? store.get(shiftsAtom) : []
    // For a shift in both, the board's own cells win over the waiting ones, because they are
    // spread last.
    const selected = { ...left.selection, ...store.get(atoms.selectionAtom) }
    const chosen = withoutBooked(withoutDeleted(selected, workers), allShifts)

    const isSamePeriod = period === earlierPeriod
    const stillOpen = leftShifts.filter(isOpenShift)
    // A new period sends the shifts of the earlier one to the waiting side, except those still on
    // the board. With 7 waiting, a move from shifts 1 and 2 to 2 and 3 leaves 7 and 1 here.
    const others = differenceBy(isSamePeriod ? stillOpen : [...stillOpen, ...before], shifts, ({ id }) => id)
    const after = [...shifts, ...others]
    showLostCells(listLostCells(chosen, after))
    const selection = followShifts(chosen, { before: [...left.shifts, ...before], after, saved })
    store.set(atoms.selectionAtom, pickShifts(selection, shifts))
    store.set(atoms.leftChoicesAtom, pickLeftChoices(selection, others))
    store.set(atoms.savedConceptsAtom, listAwaitedConcepts(saved, after))
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: colleagues also change what doesn't show
  useLayoutEffect(() => {
    follow()
  }, [shifts, period, leftShifts, workers])
}
