import { useBundleTranslator } from '@/core/i18n/useI18n'
import { FormInlineField } from '@/ui/inputs/FormInlineField'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { endTimeFormat } from '@/ui/inputs/typing/inputFormats'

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
      <TimeInput hideClockIcon aria-label={`${t('times')}, ${word('from')}`} />
      -
      <TimeInput
        hideClockIcon
        name={`${name}.end_time`}
        options={endTimeFormat}
        aria-label={`${t('times')}, ${word('until')}`}
      />
    </FormInlineField>
  )
}
