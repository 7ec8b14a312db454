import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { FormControlProps } from '@/ui/forms/engine/useFormControl'
import { createGroupFormat } from '../typing/inputFormats'
import { FormattedInput } from './FormattedInput'

const format = createGroupFormat([2, 9, 1, 2])

/** A VAT registration number, stored without blanks. */
export function VatNumberInput({ name, value, onChange, transformValue }: FormControlProps<string>) {
  const t = useBundleTranslator('components.vat-registration')
  return (
    <FormattedInput
      spellCheck={false}
      placeholder={t('placeholder')}
      options={format}
      name={name}
      value={value}
      onChange={onChange}
      transformValue={transformValue}
    />
  )
}
