import styled from '@emotion/styled'
import { type ReactNode, useState } from 'react'
import { daysFrom } from '@/core/dates/days'
import { parseDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { RepeatShiftsPeriodType } from '@/domain/enums/shifts'
import type { ApiDate } from '@/domain/records/values'
import { Button } from '@/ui/buttons/Button'
import { DateInput } from '@/ui/dates/DateInput'
import { findDayMistake } from '@/ui/dates/typedDate'
import { useForm } from '@/ui/forms/engine/useForm'
import type { TransformValue } from '@/ui/forms/engine/useFormControl'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import { RadioOption } from '@/ui/inputs/choices/RadioOption'
import { NumberStepper } from '@/ui/inputs/numbers/NumberStepper'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Tags } from '@/ui/primitives/Tags'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { ownProps, space } from '@/ui/theme/styles'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { type RepeatSettings, repeatDates } from './repeatDates'
import { keepRepeatSettings, readRepeatSettings } from './repeatSettings'
import { type RepeatableShiftFields, useRepeatableShiftFields } from './useRepeatableShiftFields'

const texts = 'modules.create-shifts.repeat'

const mostDaysBetween = 30
const mostDaysAhead = 90
/** A year of days: thousands of rows would be a slip of the finger. */
const mostRepetitions = 365

interface RepeatShiftDialogProps {
  /** Where the row stands in the form. */
  name: string
  date: ApiDate
  onRepeat: (fields: RepeatableShiftFields, dates: ApiDate[]) => void
  onCancel: () => void
}

/** Chooses the later dates on which a shift comes again. */
export function RepeatShiftDialog({ name, date, onRepeat, onCancel }: RepeatShiftDialogProps) {
  const { t, word } = useI18n(texts)
  const { formatDate } = useLocale()
  const fields = useRepeatableShiftFields(name)
  const [initialData] = useState(() => readRepeatSettings(date))
  const form = useForm<RepeatSettings>({
    initialData,
    staysInApp: true,
    onSubmit(settings) {
      keepRepeatSettings(settings)
      onRepeat(fields, repeatDates(date, settings))
    },
  })
  return (
    <Modal onClose={onCancel}>
      <Window size="md" title={t('title')} icon="repeat">
        <Form form={form} hideDebugSection>
          <FormSection transparent>
            <FieldLayout label={t('shift-to-repeat')}>
              <ReadOnlyValue
                icon="calendar-day"
                label={`${formatDate(date)} (${fields.start_time ?? '…'} - ${fields.end_time ?? '…'})`}
              />
            </FieldLayout>
            <FormField name="period_value" label={t('repeat-every')}>
              <Period />
            </FormField>
            <FormField name="until_date" label={t('ends')}>
              <Ends date={date} />
            </FormField>
            <FieldLayout label={t('repeat-dates')}>
              <RepeatDates date={date} />
            </FieldLayout>
          </FormSection>
          <FormActions submit={{ icon: 'repeat', label: t('submit') }}>
            <Button plain label={word('cancel')} onClick={onCancel} />
          </FormActions>
        </Form>
      </Window>
    </Modal>
  )
}

/** A whole number from 1; one that is emptied counts as 1. */
const countUpTo = (most: number): TransformValue<number | string> => ({
  cast: (count: number) => count,
  uncast: (typed) => Math.min(Math.max(Math.round(Number(typed)) || 1, 1), most),
})
const periodCount = countUpTo(mostDaysBetween)
const repetitionCount = countUpTo(mostRepetitions)

function Period() {
  const { t } = useI18n(texts)
  const period = useFormData<number>('period_value')
  return (
    <Flex fill wrap gap={2}>
      <NumberStepper width={140} min={1} max={mostDaysBetween} transformValue={periodCount} />
      <EnumSelect
        name="period_type"
        aria-label={t('repeat-every')}
        enumeration={RepeatShiftsPeriodType}
        titleVariant={period > 1 ? 'plural' : undefined}
      />
    </Flex>
  )
}

function Ends({ date }: { date: ApiDate }) {
  const { t } = useI18n(texts)
  const count = useFormData<number>('until_occurrences')
  const [untilDate, setUntilDate] = useFieldValue<ApiDate>('until_date')
  const nextDay = daysFrom(date, 1)
  const bounds = { minDate: parseDate(nextDay), maxDate: parseDate(daysFrom(date, mostDaysAhead)) }
  // a phone's own control gives such a date all the same
  const forgetMistake = () => findDayMistake(untilDate, bounds) && setUntilDate(nextDay)
  return (
    <Options role="radiogroup" aria-label={t('ends')}>
      <EndOption value="Date" label={t('ends-option.date')}>
        <DateInput name="until_date" aria-label={t('ends-option.date')} icon="calendar" {...bounds} />
      </EndOption>
      <EndOption value="Occurences" label={t('ends-option.occurences')} onChoose={forgetMistake}>
        <NumberStepper
          name="until_occurrences"
          aria-label={t('ends-option.occurences')}
          width={180}
          min={1}
          max={mostRepetitions}
          endLabel={t('repeat-occurences', { count })}
          transformValue={repetitionCount}
        />
      </EndOption>
    </Options>
  )
}

interface EndOptionProps {
  value: RepeatSettings['until_type']
  label: string
  onChoose?: () => void
  /** Its input, which only counts while the option is chosen. */
  children: ReactNode
}

function EndOption({ value, label, onChoose, children }: EndOptionProps) {
  const [chosen, choose] = useFieldValue<RepeatSettings['until_type']>('until_type')
  const isChosen = value === chosen
  return (
    <Option>
      <RadioOption
        option={{ value, label }}
        name="until_type"
        isSelected={isChosen}
        onSelect={() => {
          choose(value)
          onChoose?.()
        }}
      />
      {/* anew, so that what was mistyped in the option that was left holds nothing up */}
      <OptionInput key={`${isChosen}`} isChosen={isChosen} inert={!isChosen}>
        {children}
      </OptionInput>
    </Option>
  )
}

function RepeatDates({ date }: { date: ApiDate }) {
  const { formatDate } = useLocale()
  const dates = repeatDates(date, useFormData<RepeatSettings>())
  if (!dates.length) return <EmptyValue />
  return <Tags tags={dates.map((each) => ({ key: each, label: formatDate(each), color: 'secondary' }))} />
}

const Options = styled.div`
  display: flex;
  flex-direction: column;
  min-width: 0;
  gap: ${space(2)};
`

const Option = styled.div`
  display: flex;
  flex-wrap: wrap;
  align-items: center;

  > :first-child {
    flex: none;
    min-width: 100px;
  }
`

const OptionInput = styled('div', ownProps())<{ isChosen: boolean }>`
  /* in large letters below its option */
  flex: 1 1 7.5rem;
  display: flex;
  min-width: 0;
  opacity: ${({ isChosen }) => (isChosen ? 1 : 0.5)};
`
