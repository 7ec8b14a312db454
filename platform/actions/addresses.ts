import { isEqual } from 'es-toolkit'
import type { PostalAddress } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import type { ActionContext } from './action'

/** What an address may do without: what isn't sent any more belonged to the place before. */
const withoutDetails = { house_number_suffix: null, neighborhood: null, province: null, geo_location: null }

/** Keeps the address of a record, in place of the one that it had; an address that others are at stays theirs. */
export function saveAddress(
  { database }: ActionContext,
  address: PostalAddress,
  addressId?: RecordId | null,
  isShared = false,
) {
  const { id: _, ...fields } = { id: undefined, ...withoutDetails, ...address }
  const known = database.find('addresses', addressId)
  if (!known) return database.insert('addresses', fields)
  if (!isShared) return database.update('addresses', known.id, fields)
  const stored = new Map<string, unknown>(Object.entries(known))
  const isSame = Object.entries(fields).every(([key, value]) =>
    isEqual(stored.get(key) ?? null, value ?? null),
  )
  return isSame ? known : database.insert('addresses', fields)
}
