import { uniqBy } from 'es-toolkit'
import Fuse from 'fuse.js'
import { distanceInKilometers } from '@/core/geo/distance'
import type { Client, Location } from '@/domain/records/people'

/** In metres: nearer than this, two locations are the same place. */
const similarLocationDistance = 10

type MatchReason = 'clientName' | 'geoLocation'

/** A client that may be the same business as another one. */
export interface SimilarClient {
  client: Client
  /** The one that lies near. */
  location?: Location
  matchOn: MatchReason[]
}

interface SimilarClientsInput {
  client: Pick<Client, 'id' | 'name'>
  location?: Location | null
  /** Those to look among. */
  clients: readonly Client[]
  locations: readonly Location[]
}

const getPoint = ({ geo_location, address }: Location) => (geo_location ?? address?.geo_location)?.coordinates

function findNearLocations({ client, location, locations }: SimilarClientsInput): Location[] {
  const here = location && getPoint(location)
  if (!here) return []
  return locations.filter((other) => {
    const there = other.client_id !== client.id && getPoint(other)
    return there && Math.round(distanceInKilometers(here, there) * 1000) < similarLocationDistance
  })
}

/** The clients at the same place, and then those with a name like it. */
export function findSimilarClients(input: SimilarClientsInput): SimilarClient[] {
  const others = input.clients.filter(({ id }) => id !== input.client.id)
  const namesakes = new Fuse(others, { keys: ['name'], threshold: 0.3 })
    .search(input.client.name)
    .map(({ item }) => item)
  const neighbours = findNearLocations(input).flatMap((location): SimilarClient[] => {
    const client = others.find(({ id }) => id === location.client_id)
    if (!client) return []
    return [
      {
        client,
        location,
        matchOn: namesakes.includes(client) ? ['clientName', 'geoLocation'] : ['geoLocation'],
      },
    ]
  })
  return uniqBy(
    [...neighbours, ...namesakes.map((client): SimilarClient => ({ client, matchOn: ['clientName'] }))],
    ({ client }) => client.id,
  )
}
