/*
 * Picks a street within a region and makes up an address on it, with a random house number,
 * postcode letters and a point close to that of the street.
 */
import { groupBy } from 'es-toolkit'
import type { Address } from '@/domain/records/people'
import type { Demo } from '../demo'
import { type Region, type Street, streets } from '../towns'

/**
 * The first letter of a postcode is drawn from the first twelve of these, A up to N, the second
 * from all of them.
 */
const postalLetters = 'ABCDEGHJKLMNPRSTVWXZ'

const streetsByRegion = groupBy(streets, ({ region }) => region)

export const pickStreet = ({ random }: Demo, region: Region): Street => random.pick(streetsByRegion[region])

export function addAddress({ database, random }: Demo, street: Street): Address {
  // Moves a coordinate by at most 0.0025 degrees and rounds it to five decimals: 5.1 with a draw
  // of 20 becomes 5.102.
  const nearby = (degrees: number) => Math.round((degrees + random.integer(-25, 25) / 10_000) * 1e5) / 1e5
  const letters = random.pick([...postalLetters.slice(0, 12)]) + random.pick([...postalLetters])
  return database.insert('addresses', {
    street: street.street,
    house_number: random.integer(1, 180),
    house_number_suffix: random.chance(0.1) ? 'A' : null,
    postal_code: `${street.postalArea}${letters}`,
    city: street.city,
    province: street.province,
    country_code: 'nl',
    geo_location: { type: 'Point', coordinates: [nearby(street.longitude), nearby(street.latitude)] },
    source: 'PDOK',
  })
}
