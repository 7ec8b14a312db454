import type { PostalAddress } from '@/domain/records/people'

type AddressLine = Pick<PostalAddress, 'street' | 'house_number' | 'house_number_suffix' | 'city'>

/** "Dorpsstraat 10a, Utrecht"; a suffix that begins with a digit is set apart, as in "10-2". */
export function formatAddress({ street, house_number, house_number_suffix, city }: AddressLine): string {
  const suffix = house_number_suffix ?? ''
  return `${street} ${house_number}${/^\d/.test(suffix) ? '-' : ''}${suffix}, ${city}`
}
