/*
 * Answers address searches, map tiles, a widget script and analytics calls. Searches are worked
 * out from the street list: findAddresses reads the text as a postcode or as loose words, and
 * describeAddress turns each street found into the fields of a result. Tiles are SVG drawings made
 * from their coordinates, the script is empty, and analytics calls get a 204 without a body.
 */
import type { Province } from '@/domain/records/enumKeys'
import { type Street, streets } from '../../data/towns'
import { json } from '../http/answers'
import { type Route, rootRoute } from '../http/routing'

const provinceNames: Record<Province, string> = {
  DR: 'Drenthe',
  FL: 'Flevoland',
  FR: 'Friesland',
  GD: 'Gelderland',
  GR: 'Groningen',
  LB: 'Limburg',
  NB: 'Noord-Brabant',
  NH: 'Noord-Holland',
  OV: 'Overijssel',
  UT: 'Utrecht',
  ZL: 'Zeeland',
  ZH: 'Zuid-Holland',
}

/**
 * Bounds the search by postcode; the search by words takes numbers of up to three digits instead.
 */
const highestHouseNumber = 200

/**
 * A street has just the four digits of its postcode, so the caller supplies the letters. The
 * fields for number and letter are left out when there is none, and the point puts longitude
 * before latitude.
 */
function describeAddress(street: Street, letters: string, houseNumber?: number, suffix?: string) {
  const postcode = `${street.postalArea}${letters}`
  const number = houseNumber === undefined ? '' : ` ${houseNumber}${suffix ?? ''}`
  return {
    weergavenaam: `${street.street}${number}, ${postcode} ${street.city}`,
    straatnaam: street.street,
    ...(houseNumber !== undefined && { huisnummer: houseNumber }),
    ...(suffix && { huisletter: suffix }),
    postcode,
    woonplaatsnaam: street.city,
    gemeentenaam: street.city,
    wijknaam: 'Centrum',
    provincienaam: provinceNames[street.province],
    provincieafkorting: street.province,
    centroide_ll: `POINT(${street.longitude} ${street.latitude})`,
  }
}

/** Every tenth house is split into flats with a letter. */
const suffixesOf = (houseNumber: number): (string | undefined)[] =>
  houseNumber % 10 ? [undefined] : [undefined, 'A', 'B']

/** Finds "3531AB 12", or any text with the words of a street and town. */
function findAddresses(text: string) {
  // "3531ab 12" gives area 3531, letters ab and number 12; "3531AB" leaves the number undefined.
  // The end isn't anchored, so the A of "3531AB 20A" is ignored. Without a match all parts are
  // undefined and the search goes by words.
  const [, area, letters = '', number] = /^(\d{4}) ?([A-Z]{2})(?: (\d+))?/i.exec(text.trim()) ?? []
  if (area) {
    const houseNumber = number ? Number(number) : undefined
    // Numbers 0 and 201 find nothing, while a postcode without a number goes on.
    if (houseNumber !== undefined && (houseNumber < 1 || houseNumber > highestHouseNumber)) return []
    // Each street in the area gives one result per suffix: number 12 gives one, number 20 gives
    // three, namely 20, 20A and 20B. Without a number the suffixes of 1 are used, so the street
    // appears once.
    return streets
      .filter(({ postalArea }) => postalArea === Number(area))
      .flatMap((street) =>
        suffixesOf(houseNumber ?? 1).map((suffix) =>
          describeAddress(street, letters.toUpperCase(), houseNumber, suffix),
        ),
      )
  }
  const words = text
    .toLowerCase()
    .split(/[\s,]+/)
    .filter(Boolean)
  // If no word is a number, Number(undefined) is NaN, which || turns into undefined, as it does
  // with 0.
  const houseNumber = Number(words.find((word) => /^\d{1,3}$/.test(word))) || undefined
  const names = words.filter((word) => !/^\d{1,3}$/.test(word))
  // Words may come in any order and match a part of a name, so "utr" finds Utrecht. With no words
  // left every street passes, and an empty search gives the first ten.
  return streets
    .filter(({ city, street }) => names.every((word) => `${street} ${city}`.toLowerCase().includes(word)))
    .slice(0, 10)
    .map((street) => describeAddress(street, 'AB', houseNumber))
}

/** What the app asks of others than the platform; with these it runs without the internet. */
export const outsideServiceRoutes: Route[] = [
  rootRoute('GET /bzk/locatieserver/search/v3_1/free', ({ query }) => {
    const docs = findAddresses(query.get('q') ?? '')
    return json({ response: { numFound: docs.length, numFoundExact: docs.length > 0, start: 0, docs } })
  }),
  rootRoute('GET /tiles/:z(\\d+)/:x(\\d+)/:y(\\d+)(\\.png)?', ({ parameters: { x, y, z } }) => ({
    type: 'image/svg+xml',
    bytes: `<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256">
<rect width="256" height="256" fill="#eef1ea" stroke="#d5dacf"/>
<path d="M0 ${60 + (Number(x) % 3) * 40}H256M${50 + (Number(y) % 3) * 50} 0V256" stroke="#fff" stroke-width="10"/>
<text x="8" y="248" font-family="sans-serif" font-size="10" fill="#9aa394">${z}/${x}/${y}</text></svg>`,
  })),
  rootRoute('GET /widget/v1.js', () => ({ type: 'text/javascript', bytes: '' })),
  ...(['GET', 'POST'] as const).map((method) =>
    rootRoute(`${method} /analytics/:path*`, () => ({ status: 204, type: 'text/plain', bytes: '' })),
  ),
]
