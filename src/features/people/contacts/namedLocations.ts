import type { Client, Location } from '@/domain/records/people'

export type NamedLocation = Pick<Location, 'id'> & { name: string }

const collator = new Intl.Collator('nl', { numeric: true })

/** A client's locations by name; one without a name goes by the client's. */
export const getNamedLocations = ({ name: clientName, locations = [] }: Client): NamedLocation[] =>
  locations
    .map(({ id, name }) => ({ id, name: name || clientName }))
    .sort((one, other) => collator.compare(one.name, other.name))
