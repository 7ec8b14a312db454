import { z } from 'zod/v3'
import { appConfig } from '@/core/api/config'
import { compact } from '@/core/util/lists'
import { provinceKeys } from '@/domain/records/enumKeys'
import type { PostalAddress } from '@/domain/records/people'
import type { GeoPoint } from '@/domain/records/values'

/** Where free text is searched for in the register. */
export const addressSearchUrl = `${appConfig.addressServiceUrl}/bzk/locatieserver/search/v3_1/free`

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

/** Reads "POINT(5.12 52.09)". */
export function parseWktPoint(text: string | null | undefined): GeoPoint | undefined {
  const [, longitude, latitude] = /^POINT\(([\d.]+) ([\d.]+)\)$/.exec(text ?? '') ?? []
  const coordinates: GeoPoint['coordinates'] = [Number(longitude), Number(latitude)]
  return coordinates.some(Number.isNaN) ? undefined : { type: 'Point', coordinates }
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
  const query = new URLSearchParams([
    ['q', `${postalCode} ${houseNumber}`],
    ['fq', 'type:adres'],
    ['fq', `huisnummer:${houseNumber}`],
  ])
  // not through the platform's client: nothing of the session is for an outside service
  const answer = await fetch(`${addressSearchUrl}?${query}`, { credentials: 'omit', signal })
  if (!answer.ok) throw new Error(`The address service answered ${answer.status}`)
  const { docs } = answerSchema.parse(await answer.json()).response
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
    geo_location: parseWktPoint(first.centroide_ll),
    house_number_suffix_options: compact(found.map((doc) => doc.huisnummertoevoeging || doc.huisletter)),
  }
}
