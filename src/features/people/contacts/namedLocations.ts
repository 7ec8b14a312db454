import { compareNaturally } from '@/core/text/naturalOrder'
import type { Client, Location } from '@/domain/records/people'

export type NamedLocation = Pick<Location, 'id'> & { name: string }

/** A client's locations by name; one without a name goes by the client's. */
export const getNamedLocations = ({ name: clientName, locations = [] }: Client): NamedLocation[] =>
  locations
    .map(({ id, name }) => ({ id, name: name || clientName }))
    .sort((one, other) => compareNaturally(one.name, other.name))
