/*
 * Creates the atoms of one board on its first render and keeps them for as long as it is mounted.
 * Choices left under the board's key are read first, as they decide which shifts still count as
 * new; two hooks then work on these atoms with the current shifts.
 */
import { differenceBy } from 'es-toolkit'
import { atom, useStore } from 'jotai'
import { useState } from 'react'
import type { PlanningWorker } from '@/domain/planning/planningWorker'
import type { Shift } from '@/domain/records/shifts'
import { readLeftBoard, useLeftBoard } from '../selection/leftBoards'
import type { ConceptWorkers, LeftChoices } from '../selection/selection'
import { conceptSelectionFromShifts } from '../selection/selectionRules'
import { useSelectionOfShifts } from '../selection/useSelectionOfShifts'
import type { PlanningAtoms, PlanningCursor, PlanningShift } from './planningContext'
import { useViewAtoms } from './useViewAtoms'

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

interface BoardOptions {
  period?: string
  /** Under which its choices are kept while it is closed; without one they end with the board. */
  boardKey?: string
}

/** The state of one board. */
export function usePlanningAtoms(
  shifts: readonly Shift[],
  { period, boardKey = '' }: BoardOptions = {},
): PlanningAtoms {
  const store = useStore()
  const viewAtoms = useViewAtoms()
  // The initializer runs for the first render alone: later shifts or another boardKey don't
  // replace the atoms, but reach them through the hooks below.
  const [{ atoms, firstShifts }] = useState(() => {
    const left = readLeftBoard(store, boardKey)
    // Shifts the left board already had are taken out by id: with 1 and 2 left and 1, 2 and 3
    // given, the initial selection is made from 3.
    const firstShifts = differenceBy(shifts, left.shifts, ({ id }) => id)
    return { atoms: { ...createAtoms(firstShifts, left), ...viewAtoms }, firstShifts }
  })
  useSelectionOfShifts({ shifts, firstShifts, period, atoms })
  useLeftBoard({ boardKey, shifts, atoms })
  return atoms
}
