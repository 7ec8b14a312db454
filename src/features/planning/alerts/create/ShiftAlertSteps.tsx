/*
 * Shows the wizard in the form that fits the screen: five steps on a small one, three on a large
 * one, where 'workers' takes the place of the middle three. The current step is kept in the
 * wizard's context and translated to one that exists at this size before it is shown. Both the
 * back action and the wizard's own navigation write to that context.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { backKey, usePageAction } from '@/shell/page/headerActions'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { StepWizard, WizardStep } from '@/ui/wizard/StepWizard'
import { type ShiftAlertWizardStep, useCreateShiftAlert } from './alertWizard'
import { ShiftAlertFilterStep } from './ShiftAlertFilterStep'
import { ShiftAlertMessageStep } from './ShiftAlertMessageStep'
import { ShiftAlertShiftsStep } from './ShiftAlertShiftsStep'
import { ShiftAlertWorkerGroupsStep } from './ShiftAlertWorkerGroupsStep'
import { ShiftAlertWorkerSelectionStep } from './ShiftAlertWorkerSelectionStep'
import { ShiftAlertWorkersStep } from './ShiftAlertWorkersStep'

/** What a large screen shows side by side, a small one shows step by step. */
const smallSteps: readonly ShiftAlertWizardStep[] = ['workerGroups', 'filterWorkers', 'selectWorkers']

/**
 * The order counts, as the back action goes to the entry before the shown one. 'workers' is
 * missing because findShownStep never returns it for a small screen.
 */
const stepsOnSmallScreen: readonly ShiftAlertWizardStep[] = ['shifts', ...smallSteps, 'message']

/** A window that is made smaller or larger meanwhile goes on with the same choice. */
function findShownStep(step: ShiftAlertWizardStep, isSmall: boolean): ShiftAlertWizardStep {
  // Of the three small steps, 'workers' becomes the last one, where the recipients are ticked.
  if (isSmall) return step === 'workers' ? 'selectWorkers' : step
  // For example, 'filterWorkers' becomes 'workers', while 'shifts' and 'message' stay as they are.
  return smallSteps.includes(step) ? 'workers' : step
}

/** From the shifts to the message. */
export function ShiftAlertSteps() {
  const { t, word } = useI18n('modules.shift-alerts.create.steps')
  const { currentStep, setCurrentStep } = useCreateShiftAlert()
  const isSmall = useIsTouchOrSmallScreen()
  // Only what is shown is translated; the stored step stays. Someone on 'filterWorkers' who
  // enlarges the window sees 'workers', and is back on 'filterWorkers' after shrinking it, unless
  // another step was chosen meanwhile.
  const shownStep = findShownStep(currentStep, isSmall)
  // On 'shifts' this reads index -1, which gives undefined and so no back action. On 'message',
  // index 4, it gives 'selectWorkers'.
  const previousStep = isSmall ? stepsOnSmallScreen[stepsOnSmallScreen.indexOf(shownStep) - 1] : undefined
  usePageAction(
    previousStep && {
      key: backKey,
      icon: 'arrow-left',
      label: word('back'),
      onAction: () => setCurrentStep(previousStep),
    },
  )
  // The cast hides a misspelt stepKey from the compiler. The footer also looks up its rules by
  // these keys, and shows nothing for a key it doesn't know.
  return (
    <StepWizard currentStep={shownStep} onSelectStep={(key) => setCurrentStep(key as ShiftAlertWizardStep)}>
      <WizardStep stepKey="shifts" title={t('shifts')} icon="calendar-day" scroll={false}>
        <ShiftAlertShiftsStep />
      </WizardStep>
      {isSmall && (
        <WizardStep stepKey="workerGroups" title={t('worker-groups')} icon="users-viewfinder" scroll={false}>
          <ShiftAlertWorkerGroupsStep />
        </WizardStep>
      )}
      {isSmall && (
        <WizardStep stepKey="filterWorkers" title={t('filter-workers')} icon="dial" scroll={false}>
          <ShiftAlertFilterStep />
        </WizardStep>
      )}
      {isSmall && (
        <WizardStep stepKey="selectWorkers" title={t('select-workers')} icon="check-square" scroll={false}>
          <ShiftAlertWorkerSelectionStep />
        </WizardStep>
      )}
      {!isSmall && (
        <WizardStep stepKey="workers" title={t('workers')} icon={modelIcons.worker.icon} scroll={false}>
          <ShiftAlertWorkersStep />
        </WizardStep>
      )}
      <WizardStep stepKey="message" title={t('message')} icon="comment-dots">
        <ShiftAlertMessageStep />
      </WizardStep>
    </StepWizard>
  )
}
