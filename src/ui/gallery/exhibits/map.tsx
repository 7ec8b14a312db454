/*
 * Shows a map beside a list, both drawn from the same slice of places. A button changes how many
 * places are in that slice, so markers, list items and map bounds have to follow together.
 */
import { useState } from 'react'
import { Button } from '../../buttons/Button'
import { List } from '../../lists/List'
import { MapMarker } from '../../map/MapMarker'
import { MapView } from '../../map/MapView'
import { MapBox, MapListBox, MapWithListContainer } from '../../map/MapWithList'
import { toLatLng } from '../../map/toLatLng'
import type { Exhibit } from '../exhibit'

/**
 * Coordinates are written with the longitude first: Amsterdam is [4.9, 52.37], at latitude 52.37.
 * The bounds further down use the opposite order, latitude first.
 */
const places = [
  { key: 1, title: 'Amsterdam', point: toLatLng({ coordinates: [4.9, 52.37] }) },
  { key: 2, title: 'Utrecht', point: toLatLng({ coordinates: [5.12, 52.09] }) },
  { key: 3, title: 'Zwolle', point: toLatLng({ coordinates: [6.09, 52.51] }) },
]

function Places() {
  // Starts with every place shown. The button computes (count % 3) + 1, so the count runs 3, 1, 2,
  // 3 and stays at 1 or higher; the bounds are therefore never an empty array.
  const [count, setCount] = useState(places.length)
  const shown = places.slice(0, count)
  return (
    <>
      <Button size="small" label="Minder of meer" onClick={() => setCount((count % places.length) + 1)} />
      <MapWithListContainer inline>
        <MapListBox>
          <List items={shown.map(({ key, title }) => ({ key, title, icon: 'map-marker' }))} />
        </MapListBox>
        <MapBox>
          <MapView bounds={shown.map(({ point: { lat, lng } }) => [lat, lng])}>
            {shown.map(({ key, title, point }) => (
              <MapMarker key={key} point={point} title={title}>
                <strong>{title}</strong>
              </MapMarker>
            ))}
          </MapView>
        </MapBox>
      </MapWithListContainer>
    </>
  )
}

export const exhibits: Exhibit[] = [{ name: 'MapView', Component: Places }]
