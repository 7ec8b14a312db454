/*
 * Shows the parts of an address as separate inputs. An input sends only its own part, which
 * `changeByHand` gets along with the current address, and the result goes to `onChange`. Nothing
 * is kept here, so the inputs show what the form holds. Errors are divided over the inputs by
 * their `part`.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Province } from '@/domain/enums/people'
import type { FieldError } from '@/ui/forms/engine/form'
import { FieldErrorLine } from '@/ui/forms/validation/FieldErrorLine'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { AddressPart, AddressRow } from './AddressRow'
import { CountrySelect } from './CountrySelect'
import { changeByHand, type EnteredAddress } from './enteredAddress'

interface ManualAddressFieldsProps {
  fieldName: string
  address: EnteredAddress | null | undefined
  onChange: (address: EnteredAddress) => void
  errors?: readonly FieldError[]
}

/**
 * Tells which errors belong to an input and, by its first entry, where the others appear. The
 * literal types also keep `describe` from being called with a part that isn't listed, so a new
 * input needs its entry here.
 */
const parts = [
  'street',
  'house_number',
  'house_number_suffix',
  'postal_code',
  'city',
  'country_code',
  'province',
] as const

/** Every part of an address, to be typed. */
export function ManualAddressFields({ fieldName, address, onChange, errors = [] }: ManualAddressFieldsProps) {
  const attribute = useBundleTranslator('attributes')
  // A missing or empty country is shown as "nl", without being written to the address by this
  // line.
  const country = address?.country_code || 'nl'
  /** The props of a part; the first one also tells what is about no part that has an input. */
  const describe = (part: (typeof parts)[number]) => {
    const own = errors.find((error) => error.part === part)
    // With one error on "city" and one without a part, the city shows the first and the street the
    // second. Only the first such error is shown.
    const other = part === parts[0] && errors.find((error) => !parts.some((each) => each === error.part))
    // An error of the part itself goes first, and loses its `part` because the label already names
    // it. One from elsewhere keeps it, as the street's label says nothing about it.
    const error = own ? { ...own, part: undefined } : other
    return { label: attribute(part), path: fieldName, error: error && <FieldErrorLine error={error} /> }
  }
  // The inputs turn an emptied value into what its part takes: an empty text for street, postal
  // code and city, undefined for the house number, null for the suffix and "nl" for the country.
  const change = (part: EnteredAddress) => onChange(changeByHand(address, part))
  // The province has an input only while the country is "nl", so choosing another country takes it
  // off the screen at once.
  return (
    <>
      <AddressRow>
        <AddressPart {...describe('street')} width={16} grow={6}>
          <TextInput value={address?.street} onChange={(street) => change({ street: street ?? '' })} />
        </AddressPart>
        <AddressPart {...describe('house_number')} width={5.5} grow={1}>
          <NumberInput
            min={0}
            precision={0}
            value={address?.house_number}
            onChange={(number) => change({ house_number: number ?? undefined })}
          />
        </AddressPart>
        <AddressPart {...describe('house_number_suffix')} width={5.5} grow={1}>
          <TextInput
            value={address?.house_number_suffix}
            onChange={(suffix) => change({ house_number_suffix: suffix || null })}
          />
        </AddressPart>
      </AddressRow>
      <AddressRow>
        <AddressPart {...describe('postal_code')} width={7} grow={1}>
          <TextInput
            autoCapitalize="characters"
            value={address?.postal_code}
            onChange={(postalCode) => change({ postal_code: postalCode ?? '' })}
          />
        </AddressPart>
        <AddressPart {...describe('city')} width={10} grow={3}>
          <TextInput value={address?.city} onChange={(city) => change({ city: city ?? '' })} />
        </AddressPart>
      </AddressRow>
      <AddressRow>
        <AddressPart {...describe('country_code')} width={10} grow={1}>
          <CountrySelect value={country} onChange={(next) => change({ country_code: next ?? 'nl' })} />
        </AddressPart>
        {country === 'nl' && (
          <AddressPart {...describe('province')} width={10} grow={1}>
            <EnumSelect
              enumeration={Province}
              value={address?.province}
              onChange={(province: Province | null) => change({ province })}
            />
          </AddressPart>
        )}
      </AddressRow>
    </>
  )
}
