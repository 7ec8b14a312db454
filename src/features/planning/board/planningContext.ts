import type { PrimitiveAtom } from 'jotai'
import { createContext, useContext } from 'react'
import type { FilterQuery } from '@/core/filter/query'
import type { PlanningWorker } from '@/domain/planning/planningWorker'
import type { Location, Optation } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { Role } from '@/domain/records/settings'
import type { Job, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import type { PlanningCandidates } from '../candidates/planningCandidates'
import type { PlanningCellMetaData } from '../grid/cellMeta'
import type { ConceptWorkers, LeftChoices, PlanningSelection } from '../selection/selection'
import type { PlanningViewPeriod } from './viewPeriod'

/** A column of the board. */
export interface PlanningShift extends Shift {
  activeOptations: Optation[]
  cancelledOptations: Optation[]
}

/** In pixels. */
interface PlanningSections {
  shifts: { height: number; columnWidth: number }
  workers: { width: number; rowHeight: number }
}

export interface PlanningCursor {
  row: number
  column: number
}

/** What changes often, so that only the pieces that read it are drawn anew; each board has its own. */
export interface PlanningAtoms {
  selectionAtom: PrimitiveAtom<PlanningSelection>
  leftChoicesAtom: PrimitiveAtom<LeftChoices>
  scrollPositionAtom: PrimitiveAtom<{ left: number; top: number }>
  cursorPositionAtom: PrimitiveAtom<PlanningCursor | null>
  isSavingSelectionAtom: PrimitiveAtom<boolean>
  /** What this board saved last: when it comes back from the server, it is no news. */
  savedConceptsAtom: PrimitiveAtom<ConceptWorkers>
  /** The worker, and the shift, whose menu is open. */
  showContextMenuForWorkerAtom: PrimitiveAtom<PlanningWorker | null>
  showContextMenuForShiftAtom: PrimitiveAtom<PlanningShift | null>
  showPartialAvailabilityAtom: PrimitiveAtom<boolean>
  cellMetaAtom: PrimitiveAtom<PlanningCellMetaData | null>
}

export interface PlanningProviderProps {
  locations: Location[]
  roles?: Role[]
  jobs?: Job[]
  planningPool?: Pool
  /** Which of the shifts show. */
  shiftFilter?: FilterQuery
  /** The shifts exist only in this browser. */
  shiftsAreNotCreatedYet?: boolean
  /** Takes the selection in place of the booking screen. */
  onBook?: (selection: PlanningSelection) => unknown
}

export interface PlanningContextValue extends PlanningProviderProps, PlanningCandidates {
  /** The columns, by time. */
  shifts: PlanningShift[]
  containsShiftsWithOverlap: boolean
  viewDate: Date
  setViewDate: (date: Date) => void
  /** Without one, all open shifts show. */
  viewPeriod: PlanningViewPeriod | null
  setViewPeriod: (period: PlanningViewPeriod | null) => void
  viewDateRange?: [first: Date, last: Date]
  sections: PlanningSections
  viewIsCompact: boolean
  setViewIsCompact: (isCompact: boolean) => void
  showRolePerShift: boolean
  showLocationPerShift: boolean
  roleColors: Record<RecordId, string>
  locationColors: Record<RecordId, string>
  atoms: PlanningAtoms
}

export const PlanningContext = createContext<PlanningContextValue | null>(null)

/** The planning board around this piece; null outside one. */
export const useOptionalPlanning = (): PlanningContextValue | null => useContext(PlanningContext)

export function usePlanning(): PlanningContextValue {
  const planning = useOptionalPlanning()
  if (!planning) throw new Error('Missing PlanningProvider')
  return planning
}
