import { pick } from 'es-toolkit'
import type { PostalAddress } from '@/domain/records/people'

const addressFields = [
  'street',
  'house_number',
  'house_number_suffix',
  'postal_code',
  'city',
  'neighborhood',
  'geo_location',
  'country_code',
  'province',
  'source',
] as const

/** The address alone, without what the platform keeps with it. */
export const pickAddressFields = (address: PostalAddress | null | undefined): PostalAddress | undefined =>
  address ? pick(address, addressFields) : undefined
