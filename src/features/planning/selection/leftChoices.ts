/*
 * Narrows a selection down to what is still unsaved, so that it can be kept apart from the board.
 */
import { pick } from 'es-toolkit'
import type { Shift } from '@/domain/records/shifts'
import type { LeftChoices, PlanningSelection } from './selection'
import { listChangedConcepts } from './selectionRules'

export const nothingLeft: LeftChoices = { shifts: [], selection: {} }

export const pickShifts = (selection: PlanningSelection, shifts: readonly Shift[]): PlanningSelection =>
  pick(
    selection,
    shifts.map(({ id }) => id),
  )

/** Of the shifts that don't show, only those with something to save. */
export function pickLeftChoices(selection: PlanningSelection, shifts: readonly Shift[]): LeftChoices {
  const changed = listChangedConcepts(pickShifts(selection, shifts), shifts)
  // A shift that was cleared of its concept workers is in here with an empty list, so that change
  // is kept too.
  const left = shifts.filter(({ id }) => id in changed)
  return left.length ? { shifts: left, selection: pickShifts(selection, left) } : nothingLeft
}
