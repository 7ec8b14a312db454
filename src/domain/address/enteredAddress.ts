import { isEqual, omit } from 'es-toolkit'
import type { PostalAddress } from '@/domain/records/people'
import { type AddressKey, type FoundAddress, readAddressKey } from './lookup'

/** An address in a form, which may still be incomplete. */
export type EnteredAddress = Partial<PostalAddress>

/** What someone types to find an address. */
export interface AddressTexts {
  postalCode: string
  houseNumber: string
}

/** Only a postal code and house number, typed by hand, are still to be looked up. */
export const lacksPlace = (address: EnteredAddress | null | undefined): boolean =>
  Boolean(address?.postal_code && address.house_number && !address.street && !address.city)

/** Whether an address stands at this postal code and house number. */
const isAtKey = (address: EnteredAddress | null | undefined, key: AddressKey | undefined): boolean =>
  Boolean(key) &&
  !lacksPlace(address) &&
  address?.house_number === key?.houseNumber &&
  address?.postal_code?.replace(/\s/g, '').toUpperCase() === key?.postalCode

/** "A01", "a 01" and "A-01" are the same. */
const toBareSuffix = (suffix: string) => suffix.replace(/[\s-]/g, '').toLowerCase()

/** A suffix that was typed behind the number counts; an earlier one only where it exists. */
function chooseSuffix(options: readonly string[], typed: string, earlier?: string | null): string | null {
  const wanted = toBareSuffix(typed || earlier || '')
  return options.find((option) => toBareSuffix(option) === wanted) ?? (typed || null)
}

/** What was typed behind the house number. */
const readTypedSuffix = ({ houseNumber }: AddressTexts) => houseNumber.replace(/^\d+[\s-]*/, '').trim()

/** What was typed to find an address, as the start of one that is typed by hand. */
export const startByHand = (texts: AddressTexts): EnteredAddress => ({
  postal_code: texts.postalCode.replace(/\s/g, ''),
  house_number: Number.parseInt(texts.houseNumber, 10) || undefined,
  house_number_suffix: readTypedSuffix(texts) || null,
})

/** Whether the texts ask for no other address than there is. */
export const asksForSame = (texts: AddressTexts, current: EnteredAddress | null | undefined): boolean =>
  current
    ? isAtKey(current, readAddressKey(texts.postalCode, texts.houseNumber)) && !readTypedSuffix(texts)
    : !texts.postalCode && !texts.houseNumber

/**
 * What becomes of the address when the register has answered to what was typed: null when it knows no such
 * address, and the very same one when nothing else was asked for.
 */
export function applyAnswer(
  answer: FoundAddress | false,
  texts: AddressTexts,
  current: EnteredAddress | null | undefined,
): EnteredAddress | null | undefined {
  if (asksForSame(texts, current)) return current
  if (!answer) return null
  const typedSuffix = readTypedSuffix(texts)
  const { house_number_suffix_options: options, ...address } = answer
  const house_number_suffix = chooseSuffix(options, typedSuffix, current?.house_number_suffix)
  return { ...address, house_number_suffix, source: 'PDOK' }
}

/** Where addresses are looked up nobody can choose a province: one that was stored without takes the register's. */
export const completeProvince = (
  answer: FoundAddress | false,
  current: EnteredAddress | null | undefined,
): EnteredAddress | null | undefined =>
  answer && current && !current.province && answer.province
    ? { ...current, province: answer.province }
    : current

/** An address without a country shows as a Dutch one. */
const withCountry = (address: EnteredAddress): EnteredAddress => ({
  ...address,
  country_code: address.country_code || 'nl',
})

/** What someone changes by hand is no longer what the register said. */
export function changeByHand(
  current: EnteredAddress | null | undefined,
  change: EnteredAddress,
): EnteredAddress {
  const { geo_location, neighborhood, ...address } = current ?? {}
  const changed = withCountry({ ...address, ...change, source: 'ManualInput' })
  return changed.country_code === 'nl' ? changed : { ...changed, province: null }
}

const isFilledIn = ({ street, house_number, postal_code, city }: EnteredAddress) =>
  Boolean(street || house_number || postal_code || city)

/** The same address, from now on typed by hand or looked up; an empty one is none when it is looked up. */
export function changeSource(
  current: EnteredAddress | null | undefined,
  source: PostalAddress['source'],
): EnteredAddress | null {
  if (source === 'PDOK' && !isFilledIn(current ?? {})) return null
  return withCountry({ ...current, source })
}

const registerDetails = ['geo_location', 'neighborhood', 'province', 'source'] as const

/** From typing by hand back to the register: what it had found is whole again, unless another address was typed. */
export const returnToLookup = (
  typed: EnteredAddress | null | undefined,
  found: EnteredAddress | null | undefined,
): EnteredAddress | null =>
  typed && found && isEqual(omit(typed, registerDetails), omit(found, registerDetails))
    ? found
    : changeSource(typed, 'PDOK')
