import { differenceBy, pick } from 'es-toolkit'
import { atom, useAtomValue, useStore } from 'jotai'
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncContext } from '@/core/store/context'
import { useSyncModels } from '@/core/store/readers'
import { useLocalStorageAtom } from '@/core/util/useLocalStorageAtom'
import type { PlanningWorker } from '@/domain/planning/planningWorker'
import type { Shift } from '@/domain/records/shifts'
import { isOpenShift } from '@/domain/shifts/rules'
import { PlanningCellMetaData } from '../grid/cellMeta'
import type {
  ConceptWorkers,
  LeftChoices,
  PlanningSelection,
  PlanningSelectionCell,
} from '../selection/selection'
import {
  conceptSelectionFromShifts,
  followShifts,
  listAwaitedConcepts,
  listChangedConcepts,
  listLostCells,
  withoutBooked,
} from '../selection/selectionRules'
import type { PlanningAtoms, PlanningCursor, PlanningShift } from './planningContext'

const isBoolean = (value: unknown): value is boolean => typeof value === 'boolean'
const isCellMeta = (value: unknown): value is PlanningCellMetaData | null =>
  value === null || PlanningCellMetaData.keys.some((key) => key === value)

const nothingLeft: LeftChoices = { shifts: [], selection: {} }

/** What wasn't saved yet when a board was left, by its key: it is there again when someone comes back. */
const leftBoardsAtom = atom<Readonly<Record<string, LeftChoices>>>({})

const createAtoms = (shifts: readonly Shift[], left: LeftChoices) => ({
  selectionAtom: atom(conceptSelectionFromShifts(shifts)),
  leftChoicesAtom: atom(left),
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

const pickShifts = (selection: PlanningSelection, shifts: readonly Shift[]): PlanningSelection =>
  pick(
    selection,
    shifts.map(({ id }) => id),
  )

/** Of the shifts that don't show, only those with something to save. */
function pickLeftChoices(selection: PlanningSelection, shifts: readonly Shift[]): LeftChoices {
  const changed = listChangedConcepts(pickShifts(selection, shifts), shifts)
  const left = shifts.filter(({ id }) => id in changed)
  return left.length ? { shifts: left, selection: pickShifts(selection, left) } : nothingLeft
}

interface BoardOptions {
  period?: string
  /** Under which its choices are kept while it is closed; without one they end with the board. */
  boardKey?: string
}

/** The state of one board. Its selection follows the shifts; what was chosen in another period waits there. */
export function usePlanningAtoms(
  shifts: readonly Shift[],
  { period, boardKey = '' }: BoardOptions = {},
): PlanningAtoms {
  const store = useStore()
  const [{ atoms, newShifts }] = useState(() => {
    const left = store.get(leftBoardsAtom)[boardKey] ?? nothingLeft
    const newShifts = differenceBy(shifts, left.shifts, ({ id }) => id)
    return { atoms: createAtoms(newShifts, left), newShifts }
  })
  const followed = useRef<{ shifts: readonly Shift[]; period?: string }>({ shifts: newShifts, period })
  const showLostCells = useLostCellsMessage()
  const leftIds = useAtomValue(atoms.leftChoicesAtom).shifts.map(({ id }) => id)
  const leftShifts = useSyncModels('shifts', leftIds)
  const shiftsAtom = useSyncContext()?.resources.shifts?.state.all

  const follow = useEffectEvent(() => {
    const { shifts: before, period: earlierPeriod } = followed.current
    followed.current = { shifts, period }
    const left = store.get(atoms.leftChoicesAtom)
    const saved = store.get(atoms.savedConceptsAtom)
    const allShifts = shiftsAtom ? store.get(shiftsAtom) : []
    const chosen = withoutBooked({ ...left.selection, ...store.get(atoms.selectionAtom) }, allShifts)

    const isSamePeriod = period === earlierPeriod
    const stillOpen = leftShifts.filter(isOpenShift)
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
  }, [shifts, period, leftShifts])

  const keepChoices = useEffectEvent((isLeaving: boolean) => {
    const { shifts: left, selection } = store.get(atoms.leftChoicesAtom)
    const chosen = { ...selection, ...store.get(atoms.selectionAtom) }
    const choices = isLeaving ? pickLeftChoices(chosen, [...left, ...followed.current.shifts]) : nothingLeft
    store.set(leftBoardsAtom, ({ [boardKey]: _, ...others }) =>
      boardKey && choices.shifts.length ? { ...others, [boardKey]: choices } : others,
    )
  })
  useEffect(() => {
    keepChoices(false)
    return () => keepChoices(true)
  }, [])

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
