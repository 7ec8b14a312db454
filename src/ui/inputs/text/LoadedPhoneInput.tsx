import 'react-phone-number-input/style.css'
import {
  type ChangeEvent,
  type ComponentProps,
  type KeyboardEvent,
  type SyntheticEvent,
  useRef,
  useState,
} from 'react'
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

/** "0032" is "+32", where the input would take the rest for a Dutch number. */
function writeCountryCode(input: HTMLInputElement) {
  const text = input.value.replace(/^\s*00\s*(?=[1-9])/, '+')
  if (text !== input.value) input.value = text
}

/** Where countries share a code, the input puts a "+" before what is dialled at home. */
const readTyped = (input: HTMLInputElement) => input.value.replace(/^\+0/, '0')

const looksDutch = (typed: string) => /^06\d{8}$/.test(typed.replace(/[^\d+]/g, ''))

/** Where mobiles have 06 and eight digits too: France, Morocco, Ukraine and the like. */
const hasAlikeMobiles = (number: string) => /^\+(27|33|66|21[23]|25[25]|377|38[01])/.test(number)

/**
 * The country of what is typed after the input was emptied: that of the number it held. Only where mobiles are like
 * Dutch ones it is a Dutch number, as in an input that never held any.
 */
const getNextCountry = (value: string | null | undefined) =>
  (value && !hasAlikeMobiles(value) && parsePhoneNumber(toInternational(value))?.country) || homeCountry

/** On the closed list an arrow would choose the next country at once, which empties the number. */
function openCountries(event: KeyboardEvent<HTMLSelectElement>) {
  // browsers have it since 2024; in Safari arrows open the list by themselves
  const list: HTMLSelectElement & { showPicker?: () => void } = event.currentTarget
  const isShortcut = event.altKey || event.ctrlKey || event.metaKey
  if (isShortcut || !list.showPicker || !/^(Arrow|Page|Home|End)/.test(event.key)) return
  try {
    list.showPicker()
    event.preventDefault()
  } catch {
    // within a page of another site browsers refuse
  }
}

/** A phone number with its country. Load this file only when it is needed: it brings every flag. */
export default function LoadedPhoneInput({ value, onChange, ...element }: LoadedPhoneInputProps) {
  const { locale } = useLocale()
  const [nextCountry] = useState(() => getNextCountry(value))
  // empty when another country is chosen
  const typed = useRef('')
  const isCountryChosen = useRef(false)

  function handleTyping({ currentTarget: input }: ChangeEvent<HTMLInputElement>) {
    writeCountryCode(input)
    typed.current = readTyped(input)
  }

  // over a number from abroad another one from there is typed; what is none there may be a Dutch one
  function handleChange(number = '') {
    const text = typed.current
    typed.current = ''
    onChange((looksDutch(text) && !isValidPhoneNumber(number) ? toInternational(text) : number) || null)
  }

  // not while typing: there may be a landline with more digits
  function leaveNumber({ currentTarget: input }: SyntheticEvent<HTMLInputElement>) {
    const text = readTyped(input)
    if (!value || isCountryChosen.current || !looksDutch(text) || hasAlikeMobiles(value)) return
    onChange(toInternational(text))
  }

  return (
    <PhoneNumberInput
      {...element}
      containerComponentProps={{
        onChangeCapture({ target }: ChangeEvent) {
          if (target instanceof HTMLSelectElement) isCountryChosen.current = true
        },
      }}
      countrySelectProps={{ onKeyDown: openCountries }}
      onChangeCapture={handleTyping}
      onBlurCapture={leaveNumber}
      onKeyDownCapture={(event: KeyboardEvent<HTMLInputElement>) => {
        if (event.key === 'Enter') leaveNumber(event)
      }}
      flags={flags}
      labels={labels[locale]}
      defaultCountry={nextCountry}
      value={value ? toInternational(value) : undefined}
      onChange={handleChange}
    />
  )
}
