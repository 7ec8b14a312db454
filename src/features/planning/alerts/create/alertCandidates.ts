import { createContext, useContext } from 'react'
import type { PlanningWorker } from '@/domain/planning/planningWorker'
import type { PlanningCandidates } from '../../candidates/planningCandidates'
import type { CandidateSwitches } from './alertCandidateRules'

type SwitchSetters = {
  [Name in keyof CandidateSwitches as `set${Capitalize<Name>}`]: (isOn: boolean) => void
}

/** Of what the planning finds, the workers who may be called. */
export interface ShiftAlertCandidates extends PlanningCandidates, CandidateSwitches, SwitchSetters {
  /** Everyone who was found, whatever the rules and switches say. */
  unfilteredWorkers: PlanningWorker[]
}

export const ShiftAlertCandidatesContext = createContext<ShiftAlertCandidates | null>(null)

export function useShiftAlertCandidates(): ShiftAlertCandidates {
  const context = useContext(ShiftAlertCandidatesContext)
  if (!context) throw new Error('Use `useShiftAlertCandidates` within a ShiftAlertCandidatesProvider')
  return context
}
