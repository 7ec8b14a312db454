/*
 * Keeps the state of the wizard for a new alert: the shifts that may be offered, the current step,
 * and the chosen shifts and workers. It passes these down by context, and shows an error instead
 * of the steps when no shift is left.
 */
import { type ReactNode, useMemo, useState } from 'react'
import { useToday } from '@/core/dates/useToday'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useLocalAtom } from '@/core/util/useLocalAtom'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { isVisibleToWorkers } from '@/domain/shifts/alertableShifts'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { ShiftAlertWizardContext, type ShiftAlertWizardStep } from './alertWizard'
import { ShiftAlertCandidatesProvider } from './ShiftAlertCandidatesProvider'

/**
 * The shifts are a dependency of the filter below, and that of the context value: a new array on
 * each render would render every reader of the wizard again.
 */
interface CreateShiftAlertProviderProps {
  /** Keep the list in a memo. */
  shifts: readonly Shift[]
  children?: ReactNode
}

/** Holds what staff choose on their way to a new alert. */
export function CreateShiftAlertProvider({ shifts: given, children }: CreateShiftAlertProviderProps) {
  const t = useBundleTranslator('modules.shift-alerts.create')
  const today = useToday()
  const shifts = useMemo(() => given.filter((shift) => isVisibleToWorkers(shift, today)), [given, today])
  const [currentStep, setCurrentStep] = useState<ShiftAlertWizardStep>('shifts')
  // A single shift is chosen beforehand, as there is nothing to pick from; with two or more staff
  // start with none.
  const selectedShiftIds = useLocalAtom<RecordId[]>({
    key: 'shift-alert:selected-shift-ids',
    default: given.length === 1 ? given.map(({ id }) => id) : [],
  })
  const selectedWorkerIds = useLocalAtom<RecordId[]>({ key: 'shift-alert:selected-worker-ids', default: [] })
  // How many shifts were dropped as not visible to workers: of 5 given with 3 visible, that is 2.
  const hiddenCount = given.length - shifts.length
  const wizard = useMemo(
    () => ({
      shifts,
      hiddenCount,
      currentStep,
      setCurrentStep,
      atoms: { selectedShiftIds, selectedWorkerIds },
    }),
    [shifts, hiddenCount, currentStep, selectedShiftIds, selectedWorkerIds],
  )
  // Stands after all hooks, which have to run on each render. Shifts that were given but are all
  // hidden get another message than no shifts at all.
  if (!shifts.length) {
    const problem = given.length ? 'shift-not-visible-for-worker' : 'shift-not-found'
    return <ErrorMessage error={t(problem)} showBackButton margin={3} />
  }
  // The provider of candidates reads the wizard itself, so it has to be inside this context.
  return (
    <ShiftAlertWizardContext value={wizard}>
      <ShiftAlertCandidatesProvider>{children}</ShiftAlertCandidatesProvider>
    </ShiftAlertWizardContext>
  )
}
