import 'react-phone-number-input/style.css'
import { type ChangeEvent, type ComponentProps, useRef } from 'react'
import PhoneNumberInput, { isValidPhoneNumber, parsePhoneNumber } from 'react-phone-number-input'
import flags from 'react-phone-number-input/flags'
import de from 'react-phone-number-input/locale/de'
import en from 'react-phone-number-input/locale/en'
import fr from 'react-phone-number-input/locale/fr'
import nl from 'react-phone-number-input/locale/nl'
import { useLocale } from '@/core/i18n/locale'
import { setPhoneCheck } from '@/ui/validators/phone'

export interface LoadedPhoneInputProps extends Omit<ComponentProps<'input'>, 'value' | 'onChange' | 'ref'> {
  value: string | null | undefined
  onChange: (value: string | null) => void
}

const homeCountry = 'NL'

/** The names of countries; the Dutch list has some of them in English. */
const labels = { nl: { ...nl, FR: 'Frankrijk', HR: 'Kroatië', ZZ: 'Internationaal' }, en, de, fr }

// a number without a country's code is a Dutch one
setPhoneCheck((text) => isValidPhoneNumber(text, homeCountry))

/** Numbers may have been stored as they are dialled at home. */
const toInternational = (value: string) =>
  value.startsWith('+') ? value : (parsePhoneNumber(value, homeCountry)?.number ?? value)

/** A phone number with its country. Load this file only when it is needed: it brings every flag. */
export default function LoadedPhoneInput({ value, onChange, ...element }: LoadedPhoneInputProps) {
  const { locale } = useLocale()
  const wasAbroad = useRef(false)

  /** "0032" is "+32", where the input would take the rest for a Dutch number. */
  function writeCountryCode({ currentTarget: input }: ChangeEvent<HTMLInputElement>) {
    const shown = input.defaultValue
    // the French have numbers with "06" of their own
    if (shown.startsWith('+')) wasAbroad.current = !/^\+3[13]/.test(shown)
    const text = input.value.replace(/^\s*00\s*(?=[1-9])/, '+')
    // typed over a number from abroad, the rest would stay one from there
    const next = wasAbroad.current ? text.replace(/^\s*0\s*6/, '+316') : text
    if (next !== input.value) input.value = next
  }

  return (
    <PhoneNumberInput
      {...element}
      onChangeCapture={writeCountryCode}
      flags={flags}
      labels={labels[locale]}
      defaultCountry={homeCountry}
      value={value ? toInternational(value) : undefined}
      onChange={(next) => onChange(next ?? null)}
    />
  )
}
