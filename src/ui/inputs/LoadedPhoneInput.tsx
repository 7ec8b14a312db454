import 'react-phone-number-input/style.css'
import type { ComponentProps } from 'react'
import PhoneNumberInput, { parsePhoneNumber } from 'react-phone-number-input'
import flags from 'react-phone-number-input/flags'
import english from 'react-phone-number-input/locale/en'
import dutch from 'react-phone-number-input/locale/nl'
import { useLocale } from '@/core/i18n/locale'

export interface LoadedPhoneInputProps extends Omit<ComponentProps<'input'>, 'value' | 'onChange' | 'ref'> {
  value: string | null | undefined
  onChange: (value: string | null) => void
}

const homeCountry = 'NL'

/** Numbers may have been stored as they are dialled at home. */
const toInternational = (value: string) =>
  value.startsWith('+') ? value : (parsePhoneNumber(value, homeCountry)?.number ?? value)

/** A phone number with its country. Load this file only when it is needed: it brings every flag. */
export default function LoadedPhoneInput({ value, onChange, ...element }: LoadedPhoneInputProps) {
  const { locale } = useLocale()
  return (
    <PhoneNumberInput
      {...element}
      flags={flags}
      labels={locale === 'nl' ? dutch : english}
      defaultCountry={homeCountry}
      value={value ? toInternational(value) : undefined}
      onChange={(next) => onChange(next ?? null)}
    />
  )
}
