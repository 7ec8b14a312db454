/*
 * Takes a start and an end for one date in one of two ways. Where times are offered, both come
 * from lists; otherwise there are free time inputs, with a toggle for an end on the next day where
 * that is possible. No times are kept here: each change goes straight to the answer of the date,
 * and the fields show what comes back from it.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import type { ApiDate, ApiTime } from '@/domain/records/values'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { FormDebugSection } from '@/ui/forms/FormDebugSection'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { endTimeFormat } from '@/ui/inputs/typing/inputFormats'
import { Text } from '@/ui/primitives/text/Text'
import { space } from '@/ui/theme/styles'
import { useAvailabilityDateAnswer, useOfferedTimes } from './context'
import { TimeOptionList } from './TimeOptionList'
import { canEndNextDay, changeTimes, fromEndValue, toEndValue } from './timeOptions'

/**
 * Shared by both lists, so that the start and end columns match.
 */
const shownOptions = 6

/** From when until when the worker can come: times of shift types, or any. */
export function AvailabilityTimeEntry({ date }: { date: ApiDate }) {
  const { t } = useI18n('modules.availability.update.date')
  const { answer, changeAnswer } = useAvailabilityDateAnswer(date)
  const { start_time, end_time, end_time_is_next_day } = answer
  const { isOffered, starts, ends } = useOfferedTimes(date)

  // A new start, or an end typed in freely, goes through changeTimes along with all three current
  // times, so the resulting changes can take the other times into account.
  const times = { start_time, end_time, end_time_is_next_day }
  const changeStart = (start: ApiTime | null) => changeAnswer(changeTimes(times, { start_time: start }))
  const changeEnd = (end: ApiTime | null) => changeAnswer(changeTimes(times, { end_time: end }))

  // An end from the list is turned into changes by fromEndValue alone, and the next-day toggle is
  // left out there. Without any ends to offer, the worker is asked to choose a start first.
  return (
    <>
      <Columns>
        <FieldLayout label={t('start_time')}>
          {isOffered ? (
            <TimeOptionList size={shownOptions} options={starts} value={start_time} onChange={changeStart} />
          ) : (
            <TimeInput value={start_time} onChange={changeStart} />
          )}
        </FieldLayout>
        <FieldLayout label={t('end_time')}>
          {!isOffered && <TimeInput options={endTimeFormat} value={end_time} onChange={changeEnd} />}
          {isOffered && ends.length > 0 && (
            <TimeOptionList
              size={shownOptions}
              options={ends}
              value={toEndValue(answer)}
              onChange={(value) => changeAnswer(fromEndValue(value))}
            />
          )}
          {isOffered && !ends.length && <Text muted>{t('choose-start-first')}</Text>}
        </FieldLayout>
      </Columns>
      {!isOffered && canEndNextDay(start_time, end_time) && (
        <Toggle
          label={t('next-day')}
          isChecked={end_time_is_next_day}
          onChange={(isNextDay) => changeAnswer({ end_time_is_next_day: isNextDay })}
        />
      )}
      <FormDebugSection data={answer} />
    </>
  )
}

/** Also beside each other on a phone, where both are short; only large letters take a line each. */
const Columns = styled.div`
  display: grid;
  grid-template-columns: repeat(auto-fit, minmax(min(100%, 5rem), 1fr));
  gap: ${space(3)};
`
