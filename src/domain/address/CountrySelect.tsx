/*
 * Binds the enum select to `Country`; `enumeration` follows the spread, so props can't replace it.
 */
import { Country } from '@/domain/enums/people'
import { EnumSelect, type EnumSelectProps } from '@/ui/select/EnumSelect'

type CountrySelectProps = Omit<EnumSelectProps<Country | null, Country>, 'enumeration'>

export const CountrySelect = (props: CountrySelectProps) => <EnumSelect {...props} enumeration={Country} />
