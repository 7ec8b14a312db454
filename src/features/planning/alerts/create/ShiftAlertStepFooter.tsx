import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { useStepWizard } from '@/ui/wizard/stepWizardContext'
import { useShiftAlertCandidates } from './alertCandidates'
import { useSelectedAlertShifts } from './useSelectedAlertShifts'
import { useSelectedAlertWorkers } from './useSelectedAlertWorkers'

/** From how many on staff are asked whether they mean it. */
const manyWorkers = 50

interface StepEnd {
  isDisabled?: boolean
  count?: number
  /** The key of its text. */
  warning?: string | false
}

/** How the steps end: when staff may go on, and what they should know first. */
function useStepEnds(): Record<string, StepEnd | undefined> {
  const { workers } = useShiftAlertCandidates()
  const { shifts, problem, audienceIsUniform } = useSelectedAlertShifts()
  const { length: count } = useSelectedAlertWorkers()
  const selection = { isDisabled: count === 0, count, warning: count > manyWorkers && 'many-workers' }
  return {
    shifts: {
      isDisabled: !shifts.length || !audienceIsUniform || Boolean(problem),
      count: shifts.length,
      warning: problem ?? (!audienceIsUniform && 'shifts-not-uniform'),
    },
    workerGroups: { isDisabled: !workers.length },
    filterWorkers: {},
    selectWorkers: selection,
    workers: selection,
  }
}

/** Leads on to the next step. */
export function ShiftAlertStepFooter({ children }: { children?: ReactNode }) {
  const { t, word } = useI18n('modules.shift-alerts.create')
  const { steps, currentIndex, gotoNextStep } = useStepWizard()
  const end = useStepEnds()[steps[currentIndex]?.stepKey ?? '']
  if (!end) return null
  return (
    <Flex vertical gap={2} padding={[2, 3, 3]}>
      {children}
      {end.warning && (
        <Callout variant="warning" icon="exclamation-triangle" message={t(end.warning)} padding={2} />
      )}
      <NextButton
        label={word('continue')}
        count={end.count}
        rightIcon="arrow-right"
        disabled={end.isDisabled}
        onClick={gotoNextStep}
      />
    </Flex>
  )
}

/** Fills a phone or a column, not a whole desk. */
const NextButton = styled(Button)`
  align-self: flex-end;
  width: 100%;
  max-width: 560px;
`
