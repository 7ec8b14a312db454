/*
 * Shows the question for one date and, beneath it, what the answer so far calls for. A yes brings
 * up the time entry, while a date without a response gets suggestions in place of the way on. The
 * parts each ask the context hooks for the answer by date instead of passing it among themselves.
 * Once there is a response, the way on leads to the date that findNextDate gives, or to sending
 * when it gives none.
 */
import styled from '@emotion/styled'
import { useEffect, useEffectEvent, useId, useRef } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import type { ApiDate } from '@/domain/records/values'
import { Button } from '@/ui/buttons/Button'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { modelIcons } from '@/ui/icons/modelIcons'
import { SegmentedControl } from '@/ui/inputs/choices/SegmentedControl'
import { Heading } from '@/ui/primitives/text/Heading'
import { Text } from '@/ui/primitives/text/Text'
import { space } from '@/ui/theme/styles'
import { useYesNoOptions } from '../useYesNoOptions'
import { AvailabilitySubmitButton } from './AvailabilitySubmitButton'
import { AvailabilityTimeEntry } from './AvailabilityTimeEntry'
import { findNextDate, isComplete } from './answers'
import { useAvailabilityDateAnswer, useAvailabilityUpdate, useOfferedTimes } from './context'
import { PhoneEventsOfDate } from './PhoneEventsOfDate'
import { SuggestedAnswers } from './SuggestedAnswers'

const namespace = 'modules.availability.update.date'

/** Asks whether, and when, the worker can come on one date. */
export function AvailabilityDateStep({ date }: { date: ApiDate }) {
  const { t } = useI18n(namespace)
  const { formatDate } = useLocale()
  const { answer, changeAnswer } = useAvailabilityDateAnswer(date)
  const yesNo = useYesNoOptions<'Yes' | 'No'>('Yes', 'No')
  const question = answer.had_existing_availability ? 'title-with-existing-availability' : 'title'

  const titleId = useId()
  const step = useRef<HTMLDivElement>(null)
  // As an effect event this reads the current answer without being a dependency of the effect, so
  // a later change of the answer doesn't pull focus back to the step.
  const begin = useEffectEvent(() => {
    // the button that led here is gone
    step.current?.focus({ preventScroll: true })
    if (!answer.seen) changeAnswer({ seen: true })
  })
  // Runs once for each mount. Another date therefore needs a new mount to get focus and be marked
  // as seen, which the wizard brings about by using the current date as key.
  useEffect(() => begin(), [])

  // With a tabIndex of -1 the step can be focused from code but stays out of the tab order, and
  // the heading gives the group its name for screen readers.
  return (
    <Column ref={step} role="group" aria-labelledby={titleId} tabIndex={-1}>
      <Heading element="h3" id={titleId}>
        {t(question, { date: formatDate(date, { long: true }) })}
      </Heading>
      <SegmentedControl
        nullable
        fontSize={3}
        options={yesNo}
        value={answer.response}
        onChange={(response) => changeAnswer({ response })}
      />
      {answer.response === 'Yes' && <AvailabilityTimeEntry date={date} />}
      <PhoneEventsOfDate date={date} />
      {answer.response ? <WayOn date={date} /> : <SuggestedAnswers date={date} />}
    </Column>
  )
}

/** Leads to the next date, or sends all answers. */
function WayOn({ date }: { date: ApiDate }) {
  const { t, word } = useI18n(namespace)
  // The choice between shift types and free times is held for the whole update, so switching it on
  // one date carries over to the others.
  const { dates, answers, setCurrentDate, offersShiftTypes, setOffersShiftTypes } = useAvailabilityUpdate()
  const { answer } = useAvailabilityDateAnswer(date)
  // A complete answer may still not let the worker continue, when its times aren't among those
  // offered. The text below then names these times instead of asking for some.
  const { hasShiftTypes, canContinue } = useOfferedTimes(date)
  const nextDate = findNextDate(dates, date, answers)
  const { start_time: start, end_time: end } = answer
  return (
    <>
      {answer.response === 'Yes' && hasShiftTypes && (
        <LinkButton
          icon={offersShiftTypes ? 'clock' : modelIcons.shiftType.icon}
          label={t(`use-shift-types.${offersShiftTypes ? 'no' : 'yes'}`)}
          onClick={() => setOffersShiftTypes(!offersShiftTypes)}
        />
      )}
      {!canContinue && (
        <Text muted role="status">
          {isComplete(answer) ? t('times-not-offered', { times: `${start} - ${end}` }) : t('choose-times')}
        </Text>
      )}
      {nextDate ? (
        <Button
          size="large"
          rightIcon="arrow-right"
          label={word('continue')}
          disabled={!canContinue}
          onClick={() => setCurrentDate(nextDate)}
        />
      ) : (
        <AvailabilitySubmitButton disabled={!canContinue} />
      )}
    </>
  )
}

const Column = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(3)};
  outline: none;
`
