import { compact } from '@/core/util/lists'
import type { PostalAddress } from '@/domain/records/people'

/** While someone types an address, parts of it are missing. */
type HouseNumber = Partial<Pick<PostalAddress, 'house_number' | 'house_number_suffix'>>

/** "12A"; a suffix that begins with a digit is set apart, as in "12-2". */
export function formatHouseNumber({ house_number, house_number_suffix }: HouseNumber): string {
  const suffix = house_number_suffix ?? ''
  return `${house_number ?? ''}${/^\d/.test(suffix) ? '-' : ''}${suffix}`
}

/** "3511ab" as "3511 AB"; what is no Dutch postal code stays as it is. */
export function formatPostalCode(text: string | null | undefined): string {
  const [, digits, letters] = /^(\d{4})\s?([a-z]{2})$/i.exec(text ?? '') ?? []
  return digits && letters ? `${digits} ${letters.toUpperCase()}` : (text ?? '')
}

type AddressLine = HouseNumber & Partial<Pick<PostalAddress, 'street' | 'postal_code' | 'city'>>

/** "Dorpsstraat 12-3, 6711AB Ede" */
export function formatAddressLine(address: AddressLine, { hidePostalCode = false } = {}): string {
  const join = (separator: string, ...parts: (string | undefined)[]) => compact(parts).join(separator)
  const place = join(' ', hidePostalCode ? undefined : address.postal_code, address.city)
  return join(', ', join(' ', address.street, formatHouseNumber(address)), place)
}

/** "Dorpsstraat 12-3, Ede" */
export const formatAddress = (address: AddressLine): string =>
  formatAddressLine(address, { hidePostalCode: true })
