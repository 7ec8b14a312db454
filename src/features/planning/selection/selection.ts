import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

export interface PlanningSelectionCell {
  workerId: RecordId
  shiftId: RecordId
  startsAt: Date
  endsAt: Date
  selectedAt: Date
  /** The worker is in concept on the shift already. */
  isConceptBooking: boolean
}

/** The chosen workers of each shift, the newest first. */
export type PlanningSelection = Record<RecordId, PlanningSelectionCell[]>

/** What was chosen in a period that doesn't show any more, and isn't saved. */
export interface LeftChoices {
  shifts: readonly Shift[]
  selection: PlanningSelection
}

/** The workers in concept on each shift. */
export type ConceptWorkers = Record<RecordId, readonly RecordId[]>

/** Of one gesture: the first cell decides what happens to all that it passes over. */
export interface SelectionModeHolder {
  current?: 'Select' | 'Deselect' | null
}
