import type { LatLngLiteral, Map as LeafletMap } from 'leaflet'
import { useContext, useEffect, useMemo, useState } from 'react'
import { MapContext } from './context'

interface Place {
  point: LatLngLiteral
}

/** A map draws so many markers without a hitch. */
const mostMarkers = 300

/** In pixels: markers nearer than this can't be told apart. */
const leastDistance = 16

/** Leaves out markers that lie under another one; as the map comes nearer, they come out. */
function thinOut<Marked extends Place>(places: readonly Marked[], map: LeafletMap): readonly Marked[] {
  const area = map.getBounds().pad(0.25)
  const inView = places.filter(({ point }) => area.contains(point))
  if (inView.length <= mostMarkers) return inView
  const taken = new Set<string>()
  return inView.filter(({ point }) => {
    const { x, y } = map.project(point)
    const spot = `${Math.round(x / leastDistance)}/${Math.round(y / leastDistance)}`
    return !taken.has(spot) && taken.add(spot)
  })
}

/** The places to mark on the map around it: all, unless they are too many to draw or to tell apart. */
export function usePlacesInView<Marked extends Place>(places: readonly Marked[]): readonly Marked[] {
  const map = useContext(MapContext)?.map
  const [moves, setMoves] = useState(0)
  useEffect(() => {
    const handleMove = () => setMoves((count) => count + 1)
    map?.on('moveend', handleMove)
    return () => void map?.off('moveend', handleMove)
  }, [map])
  // biome-ignore lint/correctness/useExhaustiveDependencies: each move shows other places
  return useMemo(
    () => (!map || places.length <= mostMarkers ? places : thinOut(places, map)),
    [map, places, moves],
  )
}
