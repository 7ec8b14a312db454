/*
 * Tries findSimilarClients for client 1 against a small fixed set of clients, with different
 * locations around it. The cases cover a match by name, by distance and by both, the order of the
 * results, and places that must not count.
 */
import { expect, test } from 'vitest'
import type { Client, Location } from '@/domain/records/people'
import { findSimilarClients } from './similarClients'

/**
 * Client 3 has nearly the same name as client 1 and so turns up in every case. Clients 2 and 4 can
 * match only by place.
 */
const clients: Client[] = [
  { id: 1, name: 'Bakkerij Bos' },
  { id: 2, name: 'Hotel Zee' },
  { id: 3, name: 'Bakkerij Bosch' },
  { id: 4, name: 'Garage Smit' },
]

/** So many metres north of the first client's place. */
const at = (id: number, client_id: number, metres: number): Location => ({
  id,
  client_id,
  geo_location: { type: 'Point', coordinates: [5, 52 + metres / 111_195.08] },
})
const home = at(10, 1, 0)
/**
 * Has neither a point of its own nor an address to take one from.
 */
const nowhere: Location = { id: 90, client_id: 2 }

/**
 * Turns each match into a short row: client id, id of the nearby location, and the reasons joined
 * by a comma.
 */
const find = (location: Location | undefined, ...others: Location[]) =>
  findSimilarClients({ client: clients[0]!, location, clients, locations: [home, ...others] }).map(
    ({ client, location: near, matchOn }) => [client.id, near?.id, matchOn.join()],
  )
const namesake = [3, undefined, 'clientName']

// Distances are rounded to whole metres before they are compared with the limit of 10: 9.4 becomes
// 9 and matches, 9.6 becomes 10 and does not. In the last case location 11 belongs to client 1
// itself, and location 50 to a client 5 that is not in the list.
test.each([
  ['by name only, without a location', undefined, [at(20, 2, 0)], [namesake]],
  ['no place is near one without a point', nowhere, [{ ...nowhere, client_id: 4 }], [namesake]],
  ['9.4 metres is the same place', home, [at(20, 2, 9.4)], [[2, 20, 'geoLocation'], namesake]],
  ['9.6 metres is not', home, [at(20, 2, 9.6)], [namesake]],
  ['the first of two near locations', home, [at(21, 2, 5), at(20, 2, 0)], [[2, 21, 'geoLocation'], namesake]],
  ['by both, and then once', home, [at(30, 3, 1)], [[3, 30, 'clientName,geoLocation']]],
  ['never itself, nor a client that is gone', home, [at(11, 1, 1), at(50, 5, 1)], [namesake]],
])('similar clients: %s', (_, location, others, expected) => {
  expect(find(location, ...others)).toEqual(expected)
})
