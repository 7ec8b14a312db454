import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Province } from '@/domain/enums/people'
import { NumberInput } from '@/ui/inputs/NumberInput'
import { TextInput } from '@/ui/inputs/TextInput'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { AddressPart, AddressRow } from './AddressRow'
import { CountrySelect } from './CountrySelect'
import { changeByHand, type EnteredAddress } from './enteredAddress'

interface ManualAddressFieldsProps {
  address: EnteredAddress | null | undefined
  onChange: (address: EnteredAddress) => void
}

/** Every part of an address, to be typed. */
export function ManualAddressFields({ address, onChange }: ManualAddressFieldsProps) {
  const attribute = useBundleTranslator('attributes')
  const country = address?.country_code || 'nl'
  const change = (part: EnteredAddress) => onChange(changeByHand(address, part))
  return (
    <>
      <AddressRow>
        <AddressPart label={attribute('street')} width={16} grow={6}>
          <TextInput value={address?.street} onChange={(street) => change({ street: street ?? '' })} />
        </AddressPart>
        <AddressPart label={attribute('house_number')} width={5.5} grow={1}>
          <NumberInput
            min={0}
            precision={0}
            value={address?.house_number}
            onChange={(number) => change({ house_number: number ?? undefined })}
          />
        </AddressPart>
        <AddressPart label={attribute('house_number_suffix')} width={5.5} grow={1}>
          <TextInput
            value={address?.house_number_suffix}
            onChange={(suffix) => change({ house_number_suffix: suffix || null })}
          />
        </AddressPart>
      </AddressRow>
      <AddressRow>
        <AddressPart label={attribute('postal_code')} width={7} grow={1}>
          <TextInput
            autoCapitalize="characters"
            value={address?.postal_code}
            onChange={(postalCode) => change({ postal_code: postalCode ?? '' })}
          />
        </AddressPart>
        <AddressPart label={attribute('city')} width={10} grow={3}>
          <TextInput value={address?.city} onChange={(city) => change({ city: city ?? '' })} />
        </AddressPart>
      </AddressRow>
      <AddressRow>
        <AddressPart label={attribute('country_code')} width={10} grow={1}>
          <CountrySelect value={country} onChange={(next) => change({ country_code: next ?? 'nl' })} />
        </AddressPart>
        {country === 'nl' && (
          <AddressPart label={attribute('province')} width={10} grow={1}>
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
