import type { LatLngLiteral } from 'leaflet'
import { type ReactNode, useContext, useEffect, useState } from 'react'
import { createPortal } from 'react-dom'
import { MapContext } from './context'

interface MapMarkerProps {
  point: LatLngLiteral
  /** Names the marker. */
  title?: string
  /** Shows in a popup when the marker is pressed. */
  children?: ReactNode
}

/** A place on the map around it. */
export function MapMarker({ point: { lat, lng }, title, children }: MapMarkerProps) {
  const context = useContext(MapContext)
  const [popup] = useState(() => document.createElement('div'))
  const hasPopup = Boolean(children)
  useEffect(() => {
    if (!context) return
    const { map, leaflet } = context
    const marker = leaflet.marker({ lat, lng }, { title, riseOnHover: true }).addTo(map)
    if (hasPopup) marker.bindPopup(popup)
    return () => void marker.remove()
  }, [context, lat, lng, title, hasPopup, popup])
  return createPortal(children, popup)
}
