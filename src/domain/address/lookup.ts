import { z } from 'zod/v3'
import { askAddressRegister, parsePoint } from '@/core/addressSearch'
import { compact } from '@/core/util/lists'
import { provinceKeys } from '@/domain/records/enumKeys'
import type { PostalAddress } from '@/domain/records/people'
import type { GeoPoint } from '@/domain/records/values'

/** What a Dutch address is found by. */
export interface AddressKey {
  /** Without a blank: "3511AB". */
  postalCode: string
  houseNumber: number
}

export interface FoundAddress extends Omit<PostalAddress, 'source'> {
  /** The letters and additions that exist at this number. */
  house_number_suffix_options: string[]
}

/** The key in what someone typed; nothing while it isn't complete. */
export function readAddressKey(postalCode: string, houseNumber: string): AddressKey | undefined {
  const isPossible = /^\d{4}\s*[a-z]{2}\s*$/i.test(postalCode) && /^\d/.test(houseNumber)
  if (!isPossible) return undefined
  return {
    postalCode: postalCode.replace(/\s/g, '').toUpperCase(),
    houseNumber: Number.parseInt(houseNumber, 10),
  }
}

function readPoint(text: string | null | undefined): GeoPoint | undefined {
  const coordinates = parsePoint(text)
  return coordinates && { type: 'Point', coordinates }
}

const text = z.string().nullish()

const answerSchema = z.object({
  response: z.object({
    docs: z.array(
      z.object({
        postcode: text,
        huisnummer: z.number().nullish(),
        huisnummertoevoeging: text,
        huisletter: text,
        straatnaam: z.string().catch(''),
        woonplaatsnaam: z.string().catch(''),
        wijknaam: text,
        buurtnaam: text,
        provincieafkorting: z.enum(provinceKeys).nullish().catch(null),
        centroide_ll: text,
      }),
    ),
  }),
})

/** Asks the register for an address; false when there is none. */
export async function findAddress(
  { postalCode, houseNumber }: AddressKey,
  signal?: AbortSignal,
): Promise<FoundAddress | false> {
  const question = [
    ['q', `${postalCode} ${houseNumber}`],
    ['fq', 'type:adres'],
    ['fq', `huisnummer:${houseNumber}`],
  ]
  const { docs } = answerSchema.parse(await askAddressRegister(question, signal)).response
  const found = docs.filter((doc) => doc.postcode === postalCode && doc.huisnummer === houseNumber)
  const [first] = found
  if (!first) return false
  return {
    street: first.straatnaam,
    house_number: houseNumber,
    neighborhood: first.wijknaam ?? first.buurtnaam,
    postal_code: postalCode,
    city: first.woonplaatsnaam,
    province: first.provincieafkorting,
    country_code: 'nl',
    geo_location: readPoint(first.centroide_ll),
    // many homes have both: 34A-01 is another one than 34B-01
    house_number_suffix_options: compact(
      found.map((doc) => compact([doc.huisletter, doc.huisnummertoevoeging]).join('-')),
    ),
  }
}
