/** Longitude and latitude in degrees, the order in which the platform writes them. */
export type Coordinates = readonly [longitude: number, latitude: number, ...rest: unknown[]]

export interface GeoLocation {
  coordinates: Coordinates
}

export const geoLocationToPoint = ({ coordinates }: GeoLocation): Coordinates => coordinates

const earthRadius = 6371.0088

const toRadians = (degrees: number) => (degrees * Math.PI) / 180

/** The distance along the surface of the earth. */
export function distanceInKilometers(from: Coordinates, to: Coordinates): number {
  const [fromLongitude, fromLatitude] = from
  const [toLongitude, toLatitude] = to
  const haversine =
    Math.sin(toRadians(toLatitude - fromLatitude) / 2) ** 2 +
    Math.cos(toRadians(fromLatitude)) *
      Math.cos(toRadians(toLatitude)) *
      Math.sin(toRadians(toLongitude - fromLongitude) / 2) ** 2
  return 2 * earthRadius * Math.asin(Math.min(1, Math.sqrt(haversine)))
}
