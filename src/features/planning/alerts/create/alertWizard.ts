import type { PrimitiveAtom } from 'jotai'
import { createContext, useContext } from 'react'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

export type ShiftAlertWizardStep =
  'shifts' | 'workerGroups' | 'filterWorkers' | 'selectWorkers' | 'workers' | 'message'

interface ShiftAlertWizard {
  /** Those that workers can be called for. */
  shifts: readonly Shift[]
  /** How many of the given shifts aren't among them. */
  hiddenCount: number
  currentStep: ShiftAlertWizardStep
  setCurrentStep: (step: ShiftAlertWizardStep) => void
  atoms: {
    selectedShiftIds: PrimitiveAtom<RecordId[]>
    selectedWorkerIds: PrimitiveAtom<RecordId[]>
  }
}

export const ShiftAlertWizardContext = createContext<ShiftAlertWizard | null>(null)

/** The state of the wizard around it. */
export function useCreateShiftAlert(): ShiftAlertWizard {
  const context = useContext(ShiftAlertWizardContext)
  if (!context) throw new Error('Use `useCreateShiftAlert` within a CreateShiftAlertProvider')
  return context
}
