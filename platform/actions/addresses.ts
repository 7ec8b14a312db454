import type { PostalAddress } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import type { ActionContext } from './action'

/** What an address may do without: what isn't sent any more belonged to the place before. */
const withoutDetails = { house_number_suffix: null, neighborhood: null, province: null, geo_location: null }

/** Keeps the address of a record, in place of the one that it had. */
export function saveAddress(
  { database }: ActionContext,
  address: PostalAddress,
  addressId?: RecordId | null,
) {
  const { id: _, ...fields } = { id: undefined, ...withoutDetails, ...address }
  return addressId ? database.update('addresses', addressId, fields) : database.insert('addresses', fields)
}
