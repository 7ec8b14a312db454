/*
 * Shows the start and end of a row's shifts as two time inputs under one label. Each input is
 * bound to its own form field and, while that is empty, reports a problem to the form and marks
 * itself as mistaken.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { ApiTime } from '@/domain/records/values'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { useFieldProblem } from '@/ui/forms/engine/useFieldHold'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { FormInlineField } from '@/ui/inputs/FormInlineField'
import { TimeInput, type TimeInputProps } from '@/ui/inputs/numbers/TimeInput'
import { endTimeFormat } from '@/ui/inputs/typing/inputFormats'
import { useMistake } from '@/ui/inputs/typing/useMistake'

/** From when until when the shifts of a row are. */
export function TimesField({ name }: { name: string }) {
  const t = useBundleTranslator('components.create-shifts.details')
  const word = useBundleTranslator('words')
  return (
    <FormInlineField
      name={`${name}.start_time`}
      otherNames={[`${name}.end_time`]}
      label={t('times')}
      icon="clock"
    >
      <NeededTime name={`${name}.start_time`} aria-label={`${t('times')}, ${word('from')}`} />
      -
      <NeededTime
        name={`${name}.end_time`}
        options={endTimeFormat}
        aria-label={`${t('times')}, ${word('until')}`}
      />
    </FormInlineField>
  )
}

/** One that is emptied is so for all that reads the row, and the form waits for another. */
function NeededTime({ name, ...input }: TimeInputProps & { name: string }) {
  const t = useBundleTranslator('components.time-input')
  const [time] = useFieldValue<ApiTime | null | undefined>(name)
  // Null and undefined both count as missing, so a new row without times has the problem from the
  // start, not only after someone empties the input.
  const problem = time ? undefined : t('missing')
  useFieldProblem(useFieldName(name), problem)
  // The same text that holds the form also marks the input. These props are spread last, so they
  // win over any of the same name from the caller.
  const { frame, element } = useMistake(problem)
  return <TimeInput keepsEmpty hideClockIcon name={name} {...input} {...frame} {...element} />
}
