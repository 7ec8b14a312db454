import styled from '@emotion/styled'
import { toApiDate } from '@/core/dates/parse'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { ignorePress } from '../buttons/busyPress'
import { IconButton, type IconButtonProps } from '../buttons/IconButton'
import { touchMedia } from '../layout/breakpoints'
import { useShiftSyncCutoffDate } from './useShiftSyncCutoffDate'

interface PeriodStepsProps {
  date: Date
  onChangeDate: (date: Date) => void
  onStep: (direction: 1 | -1) => void
  /** The store holds no shifts of the period before. */
  isCutOff: boolean
}

/** The buttons that lead to today, and to the period before or after. */
export function PeriodSteps({ date, onChangeDate, onStep, isCutOff }: PeriodStepsProps) {
  const { t } = useI18n('modules.calendar.period-navigator')
  const { formatDate } = useLocale()
  const cutoffDate = useShiftSyncCutoffDate()
  const today = useToday()
  return (
    <Buttons>
      <StepButton
        icon="home"
        title={t('today')}
        disabled={toApiDate(date) === today}
        onStep={() => onChangeDate(new Date())}
      />
      <StepButton
        icon="arrow-left"
        title={t('back')}
        disabled={isCutOff}
        tooltip={isCutOff ? { label: t('sync-shift-cutoff', { date: formatDate(cutoffDate) }) } : undefined}
        onStep={() => onStep(-1)}
      />
      <StepButton icon="arrow-right" title={t('forward')} onStep={() => onStep(1)} />
    </Buttons>
  )
}

interface StepButtonProps extends Omit<IconButtonProps, 'onClick'> {
  onStep: () => void
}

const StepButton = ({ onStep, disabled, ...button }: StepButtonProps) => (
  <IconButton
    {...button}
    // one that is really disabled would lose the focus of who has just pressed it
    aria-disabled={disabled || undefined}
    // a click leaves the focus where it was
    onMouseDown={(event) => event.preventDefault()}
    onClick={disabled ? ignorePress : onStep}
  />
)

const Buttons = styled.div`
  display: flex;

  ${touchMedia} {
    button,
    [role='button'] {
      justify-content: center;
      min-width: 44px;
      min-height: 44px;
    }
  }
`
