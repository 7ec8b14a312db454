import { differenceBy, pick } from 'es-toolkit'
import { atom, useStore } from 'jotai'
import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useLocalStorageAtom } from '@/core/util/useLocalStorageAtom'
import type { PlanningWorker } from '@/domain/planning/planningWorker'
import type { Shift } from '@/domain/records/shifts'
import { PlanningCellMetaData } from '../grid/cellMeta'
import type { ConceptWorkers, PlanningSelection, PlanningSelectionCell } from '../selection/selection'
import {
  conceptSelectionFromShifts,
  followShifts,
  listAwaitedConcepts,
  listLostCells,
} from '../selection/selectionRules'
import type { PlanningAtoms, PlanningCursor, PlanningShift } from './planningContext'

const isBoolean = (value: unknown): value is boolean => typeof value === 'boolean'
const isCellMeta = (value: unknown): value is PlanningCellMetaData | null =>
  value === null || PlanningCellMetaData.keys.some((key) => key === value)

const createAtoms = (shifts: readonly Shift[]) => ({
  selectionAtom: atom(conceptSelectionFromShifts(shifts)),
  scrollPositionAtom: atom({ left: 0, top: 0 }),
  cursorPositionAtom: atom<PlanningCursor | null>(null),
  isSavingSelectionAtom: atom(false),
  savedConceptsAtom: atom<ConceptWorkers>({}),
  showContextMenuForWorkerAtom: atom<PlanningWorker | null>(null),
  showContextMenuForShiftAtom: atom<PlanningShift | null>(null),
})

/** Says which choices went with their shift. */
function useLostCellsMessage(): (cells: readonly PlanningSelectionCell[]) => void {
  const { t } = useI18n('modules.planning.selection')
  const { formatDate } = useLocale()
  const feedback = useFeedback()
  return (cells) => {
    if (!cells.length) return
    const times = new Set(cells.map(({ startsAt }) => formatDate(startsAt, 'EEEEEE d MMM HH:mm')))
    feedback?.toast.warn(t('lost', { count: cells.length, shifts: [...times].join(', ') }), {
      autoClose: false,
    })
  }
}

/** Choices on shifts of a period that was left. */
interface LeftChoices {
  shifts: readonly Shift[]
  selection: PlanningSelection
}

const noChoices: LeftChoices = { shifts: [], selection: {} }

/** A selection that was cleared starts from the concepts again. */
function pickChoices(selection: PlanningSelection, shifts: readonly Shift[]): LeftChoices {
  const chosen = shifts.filter(({ id }) => id in selection)
  return {
    shifts: chosen,
    selection: pick(
      selection,
      chosen.map(({ id }) => id),
    ),
  }
}

/** The state of one board. Its selection follows the shifts; what was chosen in another period waits there. */
export function usePlanningAtoms(shifts: readonly Shift[], period?: string): PlanningAtoms {
  const store = useStore()
  const [atoms] = useState(() => createAtoms(shifts))
  const followed = useRef({ shifts, period, left: noChoices })
  const showLostCells = useLostCellsMessage()

  const follow = useEffectEvent(() => {
    const { shifts: before, period: earlierPeriod, left } = followed.current
    const shown = store.get(atoms.selectionAtom)
    const selection = { ...left.selection, ...shown }
    const known = [...left.shifts, ...before]
    const saved = store.get(atoms.savedConceptsAtom)
    store.set(atoms.selectionAtom, followShifts(selection, { before: known, after: shifts, saved }))
    store.set(atoms.savedConceptsAtom, listAwaitedConcepts(saved, shifts))

    const isSamePeriod = period === earlierPeriod
    if (isSamePeriod) showLostCells(listLostCells(shown, shifts))
    const leftShifts = differenceBy(isSamePeriod ? left.shifts : known, shifts, ({ id }) => id)
    followed.current = { shifts, period, left: pickChoices(selection, leftShifts) }
  })
  useLayoutEffect(() => {
    if (followed.current.shifts !== shifts || followed.current.period !== period) follow()
  }, [shifts, period])

  const showPartialAvailabilityAtom = useLocalStorageAtom({
    key: 'planning-show-partial-availability',
    default: false,
    isUsable: isBoolean,
  })
  const cellMetaAtom = useLocalStorageAtom<PlanningCellMetaData | null>({
    key: 'planning-cell-meta',
    default: 'WorkerRate',
    isUsable: isCellMeta,
  })
  const [all] = useState(() => ({ ...atoms, showPartialAvailabilityAtom, cellMetaAtom }))
  return all
}
