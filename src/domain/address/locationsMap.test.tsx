// @vitest-environment jsdom
import { fireEvent, screen, within } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import type { UserType } from '@/core/auth/user'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import type { Location } from '@/domain/records/people'
import { MapView } from '@/ui/map/MapView'
import { LocationsMap } from './LocationsMap'

// The mock keeps the props of each render for latestView and still renders the children, so
// markers can be counted without a real map.
vi.mock('@/ui/map/MapView', () => ({
  MapView: vi.fn(({ children }) => <div data-testid="map">{children}</div>),
}))
vi.mock('@/ui/map/MapMarker', () => ({ MapMarker: vi.fn(({ children }) => children) }))

const client = { id: 7, name: 'De Linde' }
/**
 * The longitude comes first in coordinates, so at(6) is the centre with lat 52 and lng 6.
 */
const at = (longitude: number) => ({
  type: 'Point' as const,
  coordinates: [longitude, 52] as [number, number],
})
/**
 * The id doubles as the house number, which is why "Dorpsstraat 4" finds Zuid.
 */
const place = (
  id: number,
  name: string | null,
  postal_code: string,
  fields: Partial<Location> = {},
): Location => ({
  ...{ id, client_id: 7, client, name },
  address: {
    ...{ street: 'Dorpsstraat', house_number: id, postal_code, city: 'Ede' },
    ...{ country_code: 'nl', source: 'PDOK' },
  },
  ...fields,
})

/**
 * The second and third share a postal code and a point, the second has no name, and the fourth has
 * no point.
 */
const locations = [
  place(1, 'West', '6711AB', { geo_location: at(5) }),
  place(2, null, '3511CD', { geo_location: at(6) }),
  place(3, 'Oost', '3511CD', { geo_location: at(6) }),
  place(4, 'Zuid', '9711XY'),
]

function show(type: UserType, shown = locations) {
  // jsdom has no matchMedia of its own, so it is set before rendering.
  window.matchMedia = () => ({ matches: false }) as MediaQueryList
  renderForUser(
    <Router history={createMemoryHistory('/')}>
      <LocationsMap locations={shown} showList hideMap={false} inline />
    </Router>,
    { locations: shown.map((one) => ({ ...one })) },
    { type },
  )
}

const readRows = () => screen.getAllByRole('listitem').map(readText)
const latestView = () => vi.mocked(MapView).mock.lastCall?.[0]

test('a search narrows list and map, which then shows the only place left', () => {
  show('Staff')
  expect(latestView()?.bounds).toHaveLength(2)
  // Three links for four locations: Zuid has no point and so no marker.
  expect(within(screen.getByTestId('map')).getAllByRole('link')).toHaveLength(3)
  fireEvent.change(screen.getByRole('textbox'), { target: { value: '3511' } })
  expect(readRows()).toEqual([expect.stringContaining('main-location'), expect.stringContaining('Oost')])
  // Two locations are left but both lie at longitude 6, so the map gets one centre and a fixed
  // zoom.
  expect(latestView()).toMatchObject({ center: { lat: 52, lng: 6 }, zoom: 15 })
})

test.each([
  ['the postal code with a space', '3511 CD', 'Oost'],
  ['street and house number', 'Dorpsstraat 4', 'Zuid'],
  ['an accent left out', 'cafe', 'Café'],
])('an address is found as it is written: %s', (_case, text, name) => {
  show('Staff', [...locations, place(5, 'Café', '1011AA')])
  fireEvent.change(screen.getByRole('textbox'), { target: { value: text } })
  // Other rows may match too: 3511 CD also fits the nameless location.
  expect(readRows()).toContainEqual(expect.stringContaining(name))
})

test('who has no pages of locations gets no links to them', () => {
  show('Worker')
  expect(readRows()).toHaveLength(4)
  // queryAllByRole gives an empty list here, where getAllByRole would throw.
  expect(screen.queryAllByRole('link')).toEqual([])
})
