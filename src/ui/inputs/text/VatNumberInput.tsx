/*
 * Lays out VAT numbers in groups by giving `FormattedInput` a format with one more preprocessor,
 * which runs before those of the groups.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { FormControlProps } from '@/ui/forms/engine/useFormControl'
import { createGroupFormat, type InputFormat } from '../typing/inputFormats'
import { FormattedInput } from './FormattedInput'

/**
 * NL123456789B01 is shown as "NL 123456789 B 01".
 */
const groups = createGroupFormat([2, 9, 1, 2])

/**
 * The lookahead wants two letters, at most two more characters and then four digits, dots or
 * blanks. So only the words before the number are taken, and a bare number stays whole.
 */
const label = /^\s*(?:btw|vat|tva|ust|mwst)(?:.*?\b)?(?=[a-z]{2}\w{0,2}[\d. ]{4})/i

const format: InputFormat = {
  ...groups,
  mask: {
    ...groups.mask,
    preprocessors: [
      // pasted, "BTW: NL001234567B01" would lose its end
      ({ elementState, data }) => ({ elementState, data: data.replace(label, '') }),
      ...(groups.mask.preprocessors ?? []),
    ],
  },
}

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
