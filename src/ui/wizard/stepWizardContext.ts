/*
 * Hands the wizard's place and moves from `StepWizard` to the content of its steps, without props.
 * The context is null by default, so `useStepWizard` throws outside a wizard and its callers need
 * no null check.
 */
import { createContext, useContext } from 'react'
import type { IconName } from '../icons/iconNames'

export interface WizardStepInfo {
  stepKey: string
  title: string
  icon?: IconName
  hidden?: boolean
  disabled?: boolean
}

interface StepWizardContextValue {
  currentIndex: number
  steps: readonly WizardStepInfo[]
  /** Absent on the first step. */
  gotoPreviousStep?: () => void
  /** Absent on the last step. */
  gotoNextStep?: () => void
}

export const StepWizardContext = createContext<StepWizardContextValue | null>(null)

export function useStepWizard(): StepWizardContextValue {
  const context = useContext(StepWizardContext)
  if (!context) throw new Error('Use `useStepWizard` within a StepWizard')
  return context
}
