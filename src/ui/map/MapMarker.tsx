import type { LatLngLiteral } from 'leaflet'
import { type ReactNode, useContext, useEffect, useState } from 'react'
import { createPortal, flushSync } from 'react-dom'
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
  // a map may have thousands of markers, of which few are ever pressed
  const [wasPressed, setWasPressed] = useState(false)
  const hasPopup = Boolean(children)
  useEffect(() => {
    if (!context) return
    const { map, leaflet } = context
    const marker = leaflet.marker({ lat, lng }, { title, riseOnHover: true }).addTo(map)
    if (hasPopup) {
      marker.bindPopup(() => {
        // the map places the popup by its size
        flushSync(() => setWasPressed(true))
        return popup
      })
    }
    return () => void marker.remove()
  }, [context, lat, lng, title, hasPopup, popup])
  return wasPressed && createPortal(children, popup)
}
