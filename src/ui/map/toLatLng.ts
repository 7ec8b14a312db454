import type { LatLngLiteral } from 'leaflet'
import type { GeoLocation } from '@/core/geo/distance'

/** A point as records store it, longitude first, for the map. */
export const toLatLng = ({ coordinates: [lng, lat] }: GeoLocation): LatLngLiteral => ({ lat, lng })
