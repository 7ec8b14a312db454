/*
 * Turns typed text into address records. `lookupAddress` passes the text to `askAddressRegister`,
 * which makes the request and returns the JSON unchecked; the schemas then check it and give the
 * Dutch fields their English names. A document's odd field is dropped by itself, but an answer
 * without a list of documents rejects.
 */
import { z } from 'zod/v3'
import { appConfig } from './api/config'

const addressSearchUrl = `${appConfig.addressServiceUrl}/bzk/locatieserver/search/v3_1/free`

/**
 * Longitude comes first, as in the point's text, whatever the type's name suggests: "POINT(5.12
 * 52.09)" gives [5.12, 52.09].
 */
type LatLng = [longitude: number, latitude: number]

/** Reads "POINT(5.12 52.09)". */
export function parsePoint(text: string | null | undefined): LatLng | undefined {
  const [, longitude, latitude] = /^POINT\((\d+(?:\.\d+)?) (\d+(?:\.\d+)?)\)$/.exec(text ?? '') ?? []
  // Both parts are still text here, so a coordinate of "0" counts as present.
  return longitude && latitude ? [Number(longitude), Number(latitude)] : undefined
}

/**
 * A null or a number becomes undefined here, so that one odd field doesn't cost the whole list.
 */
const text = z.string().optional().catch(undefined)

/**
 * The suffix is the addition, or the letter when the addition is missing or empty.
 */
const documentSchema = z
  .object({
    weergavenaam: z.string().catch(''),
    straatnaam: text,
    woonplaatsnaam: text,
    postcode: text,
    gemeentenaam: text,
    buurtnaam: text,
    huisnummer: z.number().optional().catch(undefined),
    huisnummertoevoeging: text,
    huisletter: text,
    provincienaam: text,
    provincieafkorting: text,
    centroide_ll: text,
  })
  .transform((found) => ({
    /** The whole address on one line. */
    display: found.weergavenaam,
    street: found.straatnaam,
    city: found.woonplaatsnaam,
    postalCode: found.postcode,
    municipality: found.gemeentenaam,
    neighborhood: found.buurtnaam,
    houseNumber: found.huisnummer,
    houseNumberSuffix: found.huisnummertoevoeging || found.huisletter,
    province: { display: found.provincienaam, short: found.provincieafkorting },
    latLng: parsePoint(found.centroide_ll),
  }))

const answerSchema = z.object({
  response: z.object({
    docs: z.array(documentSchema),
    numFoundExact: z.union([z.number(), z.boolean()]).optional(),
  }),
})

type AddressSearchResult = z.output<typeof documentSchema>

interface AddressSearchAnswer {
  results: AddressSearchResult[]
  exactMatch: boolean
}

/** Asks the public register of Dutch addresses; gives its answer as it came. */
export async function askAddressRegister(
  question: ConstructorParameters<typeof URLSearchParams>[0],
  signal?: AbortSignal,
): Promise<unknown> {
  // not through the platform's client: nothing of the session is for an outside service
  const answer = await fetch(`${addressSearchUrl}?${new URLSearchParams(question)}`, {
    credentials: 'omit',
    signal,
  })
  // `fetch` resolves for error statuses too; without this line their body would be returned as an
  // answer.
  if (!answer.ok) throw new Error(`The address service answered ${answer.status}`)
  return answer.json()
}

/** Finds addresses, streets and towns by what someone typed. */
export async function lookupAddress(searchText: string): Promise<AddressSearchAnswer> {
  const answer = await askAddressRegister({ q: searchText })
  const { docs, numFoundExact } = answerSchema.parse(answer).response
  // The count may be a number or a boolean: 0, false and a missing one all give false.
  return { results: docs, exactMatch: Boolean(numFoundExact) }
}
