import { EnumValueLabel } from '@/domain/display/values/EnumValueLabel'
import { Country } from '@/domain/enums/people'
import type { PostalAddress } from '@/domain/records/people'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { formatHouseNumber, formatPostalCode } from './format'

/** An address as it stands on an envelope; the country only when it is another one. */
export const AddressDisplay = ({ address }: { address: PostalAddress }) => (
  <div>
    <div>
      {address.street} {formatHouseNumber(address)}
    </div>
    <div>
      {formatPostalCode(address.postal_code)} {address.city}
    </div>
    {address.country_code !== 'nl' && (
      <div>
        <EnumValueLabel enumeration={Country} value={address.country_code} fallback={<EmptyValue />} />
      </div>
    )}
  </div>
)
