/*
 * Shows locations as markers on a map, as a list with a search, or as both, depending on the props
 * and the screen. The search text lives in the outer component, and one filtered array feeds both
 * map and list, so they show the same result. A location without coordinates has a row but no
 * marker.
 */
import styled from '@emotion/styled'
import { uniqBy } from 'es-toolkit'
import Fuse from 'fuse.js'
import { useMemo, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useResourceUri } from '@/core/routes/useResourceUri'
import { compareNaturally } from '@/core/text/naturalOrder'
import { LocationLabel } from '@/domain/labels/LocationLabel'
import { getLocationName } from '@/domain/labels/locationName'
import type { Location } from '@/domain/records/people'
import { modelIcons } from '@/ui/icons/modelIcons'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { cannotHover, useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { List } from '@/ui/lists/List'
import { MapMarker } from '@/ui/map/MapMarker'
import { MapView } from '@/ui/map/MapView'
import { MapBox, MapListBox, MapWithListContainer } from '@/ui/map/MapWithList'
import { toLatLng } from '@/ui/map/toLatLng'
import { usePlacesInView } from '@/ui/map/usePlacesInView'
import { Box } from '@/ui/primitives/layout/Box'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { formatAddress, formatPostalCode } from './format'

interface LocationsMapProps {
  locations: readonly Location[]
  /** A list with a search; by default on phones only. */
  showList?: boolean
  /** By default on phones, where a map is in the way of scrolling. */
  hideMap?: boolean
  /** A fixed height in place of the available space. */
  inline?: boolean
}

/** Where locations are. */
export function LocationsMap({ locations, showList, hideMap, inline = false }: LocationsMapProps) {
  const { word } = useI18n()
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  // Only a prop that is left out follows the screen: `hideMap={false}` gives a map on a phone too,
  // which `||` would not.
  const hasMap = !(hideMap ?? isTouchOrSmall)
  const [text, setText] = useState<string | null>(null)
  // Trimmed, so spaces alone don't count as a search.
  const shown = useFoundLocations(locations, text?.trim() ?? '')
  return (
    <MapWithListContainer inline={inline}>
      {hasMap && (
        <MapBox>
          <MapOfLocations locations={shown} isInPage={inline} />
        </MapBox>
      )}
      {(showList ?? isTouchOrSmall) && (
        <ListColumn fill={!hasMap}>
          {locations.length > 1 && (
            <Box padding={2}>
              <TextInput
                search
                nullable
                placeholder={word('search')}
                aria-label={word('search')}
                value={text}
                onChange={setText}
              />
            </Box>
          )}
          <LocationRows
            locations={shown}
            showClient={locations.some(({ client_id }) => client_id !== locations[0]?.client_id)}
            isLong={!inline}
          />
        </ListColumn>
      )}
    </MapWithListContainer>
  )
}

/** A single character says nothing. */
const leastLength = 2

/** An address in the ways that people type it, or copy it from the screen. */
const writeAddress = ({ address }: Location): string[] =>
  address ? [formatAddress(address), address.postal_code, formatPostalCode(address.postal_code)] : []

/** All by name, or those that match a text, best first. */
function useFoundLocations(locations: readonly Location[], text: string): readonly Location[] {
  // Sorted apart from the search, so typing doesn't sort again. Locations with equal names, or
  // with none, are ordered by their client's name. `toSorted` leaves the array of the caller as it
  // is.
  const sorted = useMemo(
    () =>
      locations.toSorted(
        (one, other) =>
          compareNaturally(one.name ?? '', other.name ?? '') ||
          compareNaturally(one.client?.name ?? '', other.client?.name ?? ''),
      ),
    [locations],
  )
  // The index is built again for other locations only, not for each keystroke. `ignoreLocation`
  // lets a match stand anywhere in a text, also late in a long address. The threshold runs from 0,
  // exact, to 1, anything, so 0.1 forgives little more than a small typo.
  const search = useMemo(
    () =>
      new Fuse(sorted, {
        keys: ['name', 'client.name', { name: 'address', getFn: writeAddress }],
        threshold: 0.1,
        minMatchCharLength: leastLength,
        ignoreLocation: true,
        ignoreDiacritics: true,
      }),
    [sorted],
  )
  // With "a" the whole list stays, by name; from "am" on only matches are left, in the order of
  // Fuse's score.
  return useMemo(
    () => (text.length < leastLength ? sorted : search.search(text).map(({ item }) => item)),
    [sorted, search, text],
  )
}

/**
 * A location that has coordinates, with these already converted for the map.
 */
interface Place {
  location: Location
  point: ReturnType<typeof toLatLng>
}

interface MapOfLocationsProps extends Pick<LocationsMapProps, 'locations'> {
  /** A finger on the map then scrolls the page; two fingers move the map. */
  isInPage: boolean
}

function MapOfLocations({ locations, isInPage }: MapOfLocationsProps) {
  // Leaves out locations without coordinates, and keeps the same array until the locations change.
  const places = useMemo(
    () =>
      locations.flatMap((location): Place[] =>
        location.geo_location ? [{ location, point: toLatLng(location.geo_location) }] : [],
      ),
    [locations],
  )
  // Locations at the same spot count as one point here, though each keeps its own marker.
  // Otherwise two at one address would give bounds without any size, instead of the fixed zoom
  // below.
  const points = uniqBy(
    places.map(({ point }) => point),
    ({ lat, lng }) => `${lat},${lng}`,
  )
  // A single point has no extent to fit, so it gets a centre and a zoom. Two or more become bounds
  // of `[lat, lng]` pairs, and with none the bounds are undefined, which leaves the view to
  // `MapView`.
  const view =
    points.length === 1
      ? { center: points[0], zoom: 15 }
      : { bounds: points.length ? points.map(({ lat, lng }): [number, number] => [lat, lng]) : undefined }
  // Dragging goes off only when both hold: the map is part of a page and the device can't hover. A
  // mouse can drag it in either case.
  return (
    <MapView {...view} dragging={!(isInPage && cannotHover())}>
      <LocationMarkers places={places} />
    </MapView>
  )
}

/**
 * Draws markers just for the places that `usePlacesInView` hands back, not for the full list.
 */
const LocationMarkers = ({ places }: { places: readonly Place[] }) =>
  usePlacesInView(places).map(({ location, point }) => (
    <MapMarker key={location.id} point={point} title={getLocationName(location)}>
      <LocationLabel location={location} link hideIcon />
    </MapMarker>
  ))

interface LocationRowsProps extends Pick<LocationsMapProps, 'locations'> {
  /**
   * True as soon as one location has another client than the first; a client that all rows share
   * is left out.
   */
  showClient: boolean
  /** Draws only the rows in view. */
  isLong: boolean
}

function LocationRows({ locations, showClient, isLong }: LocationRowsProps) {
  const { t, word } = useI18n('components.maps.locations-map')
  const getPage = useResourceUri('locations')
  // Covers a search without matches as well as an empty `locations`.
  if (!locations.length) return <NoContent message={word('nothing-found')} margin={2} />
  return (
    <List
      virtualize={isLong}
      items={locations.map((location) => ({
        key: location.id,
        icon: modelIcons.location.icon,
        color: 'primary',
        title: location.name || t('main-location'),
        linkTo: getPage(location),
        meta: [
          showClient && { icon: modelIcons.client.icon, label: location.client?.name },
          location.address && { icon: 'map-marker', label: formatAddress(location.address) },
        ],
      }))}
    />
  )
}

const ListColumn = styled(MapListBox)`
  display: flex;
  flex-direction: column;
  overflow: hidden;
`
