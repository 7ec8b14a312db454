import type { Map as LeafletMap } from 'leaflet'
import { createContext } from 'react'

interface MapContextValue {
  map: LeafletMap
  /** The map library, which loads with the first map. */
  leaflet: typeof import('leaflet')
}

/** The map that a layer belongs to. */
export const MapContext = createContext<MapContextValue | null>(null)
