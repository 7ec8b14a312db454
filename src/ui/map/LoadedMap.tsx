import 'leaflet/dist/leaflet.css'
import styled from '@emotion/styled'
import * as leaflet from 'leaflet'
import { type ReactNode, type RefObject, useEffect, useMemo, useRef, useState } from 'react'
import { appConfig } from '@/core/api/config'
import { useI18n } from '@/core/i18n/useI18n'
import { fontFamily, fontSize, popoverBackground, readableOnPaper, themeColor } from '../theme/styles'
import { MapContext } from './context'
import { markerDrawing } from './markerDrawing'

export interface MapViewProps extends leaflet.MapOptions {
  /** The area to show; the map follows each change. */
  bounds?: leaflet.LatLngBoundsExpression
  /** Markers and other layers. */
  children?: ReactNode
}

// the library's own marker looks for images that a build doesn't have
leaflet.Marker.mergeOptions({
  icon: leaflet.divIcon({
    html: markerDrawing,
    className: 'map-marker',
    iconSize: [28, 38],
    iconAnchor: [14, 37],
    popupAnchor: [0, -34],
  }),
})

// the map hears it only while it has the focus itself, and keeps it to itself once there has been a popup
leaflet.Popup.mergeOptions({ closeOnEscapeKey: false })

const middleOfTheNetherlands: leaflet.LatLngTuple = [52.2, 5.4]

const attribution =
  '© <a href="https://www.openstreetmap.org/copyright" target="_blank" rel="noopener">OpenStreetMap</a>'

export default function LoadedMap({ bounds, children, ...options }: MapViewProps) {
  const box = useRef<HTMLDivElement>(null)
  const map = useMap(box, options)
  useView(map, { bounds, ...options })
  const { t } = useI18n('components.maps')
  const context = useMemo(() => map && { map, leaflet }, [map])
  return (
    <Box>
      {/* the map gives this element classes of its own; layers draw nothing here */}
      <section ref={box} aria-label={t('label')} />
      {context && <MapContext value={context}>{children}</MapContext>}
    </Box>
  )
}

function useMap(box: RefObject<HTMLElement | null>, options: leaflet.MapOptions): leaflet.Map | null {
  const [map, setMap] = useState<leaflet.Map | null>(null)
  const { t, word } = useI18n('components.maps')
  const firstSettings = useRef({
    options,
    closeTitle: word('close'),
    zoomInTitle: t('zoom-in'),
    zoomOutTitle: t('zoom-out'),
  })
  useEffect(() => {
    if (!box.current) return
    const { options, closeTitle, ...titles } = firstSettings.current
    const { zoomControl = true, center = middleOfTheNetherlands, zoom = 10 } = options
    const created = leaflet.map(box.current, { ...options, center, zoom, zoomControl: false })
    if (zoomControl) leaflet.control.zoom(titles).addTo(created)
    created.attributionControl?.setPrefix(false)
    const tiles = leaflet.tileLayer(appConfig.mapTilesUrl, { attribution, maxZoom: 19 }).addTo(created)
    // popups name their button in English
    created.on('popupopen', ({ popup }) =>
      popup
        .getElement()
        ?.querySelector('.leaflet-popup-close-button')
        ?.setAttribute('aria-label', closeTitle),
    )
    const stopClosing = closePopupsOnEscape(created)
    const stopCompleting = completeWhenOnline(tiles)
    setMap(created)
    return () => {
      stopClosing()
      stopCompleting()
      setMap(null)
      // a zoom that still runs would go on with panes that are gone
      Object.assign(created, { _animatingZoom: false })
      created.remove()
    }
  }, [box])
  return map
}

/** The first Escape is for the popup, the next one for the window around the map. */
function closePopupsOnEscape(map: leaflet.Map): () => void {
  let open: leaflet.Popup | undefined
  map.on('popupopen', ({ popup }) => {
    open = popup
  })
  map.on('popupclose', () => {
    open = undefined
  })
  function handleKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Escape' || !open) return
    event.stopPropagation()
    map.closePopup(open)
  }
  const container = map.getContainer()
  container.addEventListener('keydown', handleKeyDown)
  return () => container.removeEventListener('keydown', handleKeyDown)
}

/** Asks again for the pieces that didn't come: the map itself leaves them grey. */
function completeWhenOnline(tiles: leaflet.TileLayer): () => void {
  let isIncomplete = false
  tiles.on('tileerror', () => {
    isIncomplete = true
  })
  function handleOnline() {
    if (isIncomplete) tiles.redraw()
    isIncomplete = false
  }
  window.addEventListener('online', handleOnline)
  return () => window.removeEventListener('online', handleOnline)
}

type View = Pick<MapViewProps, 'bounds' | 'center' | 'zoom'>

/** Shows what the caller asks for, and shows it again when a hidden map gets its size. */
function useView(map: leaflet.Map | null, { bounds, center, zoom }: View) {
  const latest = useRef<View>({})
  useEffect(() => {
    latest.current = { bounds, center, zoom }
  })
  // callers build these anew on each render, and the user may have moved the map since
  const viewText = JSON.stringify({ bounds, center, zoom })
  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of the text is a change of the view
  useEffect(() => {
    if (!map) return
    showView(map, latest.current)
    let wasHidden = !map.getSize().x
    const observer = new ResizeObserver(() => {
      map.invalidateSize()
      const isHidden = !map.getSize().x
      if (wasHidden && !isHidden) showView(map, latest.current)
      wasHidden = isHidden
    })
    observer.observe(map.getContainer())
    return () => observer.disconnect()
  }, [map, viewText])
}

function showView(map: leaflet.Map, { bounds, center, zoom }: View) {
  try {
    if (bounds) map.fitBounds(bounds, { padding: [40, 40], maxZoom: 15 })
    else if (center) map.setView(center, zoom)
  } catch (error) {
    console.warn('Failed fitting the map to its bounds', error)
  }
}

const Box = styled.div`
  width: 100%;
  height: 100%;
  isolation: isolate;

  .leaflet-container {
    height: 100%;
    font-family: ${fontFamily('body')};
  }

  .map-marker {
    color: ${readableOnPaper('primary')};
    filter: drop-shadow(0 2px 2px rgb(0 0 0 / 40%));
  }

  .leaflet-popup-content-wrapper,
  .leaflet-popup-tip {
    background: ${popoverBackground};
    color: ${themeColor('body')};
    font-size: ${fontSize(2)};
  }
`
